/*
 * Answers permission questions through a replaceable device object; the default one logs requests
 * and remembers grants in memory. The enum is translated to the system's name before the device is
 * asked.
 */
#include "shell/services/YarboNativeInterface.h"

#include "shell/services/EventLog.h"

#include <set>

namespace
{

using Permission = YarboNativeInterface::Permission;

// Looked up with `at`, which throws std::out_of_range for a missing key, so a new Permission needs
// its entry here.
const std::map<Permission, std::string> PERMISSION_NAME_MAP = {
    {Permission::Camera, "android.permission.CAMERA"},
    {Permission::Microphone, "android.permission.RECORD_AUDIO"},
};

struct LoggedDevice final : YarboNativeInterface::Device
{
    std::set<std::string> granted;

    void SetSpeakerphoneOn(bool isOn) override { EventLog::Write("speakerphone", isOn ? "on" : "off"); }
    int VersionCode() override { return 1; }
    void OpenAppSettings() override { EventLog::Write("app settings", "opened"); }
    bool IsGranted(const std::string& permission) override { return granted.contains(permission); }
    void AskFor(const std::string& permission) override
    {
        EventLog::Write("permission", permission);
        granted.insert(permission);
    }
};

} // namespace

std::unique_ptr<YarboNativeInterface::Device> YarboNativeInterface::device = std::make_unique<LoggedDevice>();

bool YarboNativeInterface::HasPermission(Permission kind)
{
    return device->IsGranted(PERMISSION_NAME_MAP.at(kind));
}

bool YarboNativeInterface::RequestPermission(Permission kind)
{
    if (HasPermission(kind))
        return true;
    device->AskFor(PERMISSION_NAME_MAP.at(kind));
    // False even if the device granted it during the call: with LoggedDevice the first request
    // returns false, the second true.
    return false;
}
