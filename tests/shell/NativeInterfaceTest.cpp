/*
 * Checks that a permission already granted is confirmed without a question, and that a missing one
 * is asked for and reported as not yet given. A fake phone that has granted only the camera stands
 * in for the device.
 */
#include "shell/services/YarboNativeInterface.h"

TEST_CASE("the player is asked for a permission only while it is missing")
{
    struct Phone : YarboNativeInterface::Device
    {
        std::vector<std::string> asked;
        void SetSpeakerphoneOn(bool) override {}
        int VersionCode() override { return 0; }
        void OpenAppSettings() override {}
        bool IsGranted(const std::string& permission) override { return permission.ends_with("CAMERA"); }
        void AskFor(const std::string& permission) override { asked.push_back(permission); }
    };
    auto before = std::exchange(YarboNativeInterface::device, std::make_unique<Phone>());

    CHECK(YarboNativeInterface::RequestPermission(YarboNativeInterface::Permission::Camera));
    CHECK_FALSE(YarboNativeInterface::RequestPermission(YarboNativeInterface::Permission::Microphone));
    // Exactly one question was asked, for the microphone under its Android name; the camera left
    // no trace. The cast holds because the Phone was installed above.
    CHECK(static_cast<Phone&>(*YarboNativeInterface::device).asked ==
          std::vector<std::string>{"android.permission.RECORD_AUDIO"});

    YarboNativeInterface::device = std::move(before);
}
