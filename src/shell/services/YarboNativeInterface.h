#pragma once

#include <memory>
#include <string>

/// What only the device's own side of the app can do. Where there is none, calls become lines in the event log, and a
/// permission is granted once it was asked for.
class YarboNativeInterface
{
public:
    enum class Permission
    {
        Camera = 1,
        Microphone = 2,
    };

    class Device
    {
    public:
        virtual ~Device() = default;

        virtual void SetSpeakerphoneOn(bool isOn) = 0;
        virtual int VersionCode() = 0;
        virtual void OpenAppSettings() = 0;
        // By the system's name of the permission.
        virtual bool IsGranted(const std::string& permission) = 0;
        virtual void AskFor(const std::string& permission) = 0;
    };
    static std::unique_ptr<Device> device;

    static void SetCommunicationSpeakerMode() { device->SetSpeakerphoneOn(false); }
    static void SetNormalSpeakerMode() { device->SetSpeakerphoneOn(true); }
    static std::string GetVersionCode() { return std::to_string(device->VersionCode()); }
    static void OpenAppSettings() { device->OpenAppSettings(); }

    static bool HasPermission(Permission kind);
    /// True when it is granted already. Otherwise the player is asked, and a later HasPermission tells the answer.
    static bool RequestPermission(Permission kind);
};
