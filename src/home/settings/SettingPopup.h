#pragma once

#include "engine/base/Listen.h"
#include "home/settings/SettingUnits.h"
#include "shell/popup/BasePopup.h"

class BaseRadioGroup;
class TabControllerWithSelectionAnimation;

/// Volumes, the speed of texts, notices and light movies. A change takes effect at once, and is saved when the popup
/// ends, be it with the whole game.
class SettingPopup final : public BasePopup
{
public:
    static inline const LayoutOf<SettingPopup> LAYOUT{LayoutPopupName::SETTING_POPUP};
    static constexpr int lightSettingTabIndex = 3;

    using SoundType = SystemSoundUnit::SoundType;

    struct NotificationToggleMap : Record
    {
        NotificationType type = NotificationType::STAMINA_RECOVER;
        Ptr<BaseButton> button;
        FIELDS(Record, type, button)
    };

    static Task<Ptr<SettingPopup>> ShowSettingPopup(int tab = 0) { return OpenPopup<SettingPopup>(tab); }

    Task<> SetData(int tab);
    Task<> OnClose(CloseType closeType) override;

    Task<> OnClickResetSoundSetting();
    void OnNotificationTypeChanged();

    FIELDS(BasePopup, _tabController, _pages, _soundUnit, _messageSpeedToggleGroup, _sampleMessageUnit,
           _notificationToggleMap, _lightWeightToggleGroup)

private:
    void Destroyed() override;

    void OnTabChanged(int index);
    void InitSoundPage();
    void InitSystemPage();
    void InitNotificationPage();
    void InitLightWeightPage();

    SystemSoundUnit& Row(SoundType type) const { return *_soundUnit.at(std::to_underlying(type)); }
    void ShowVolumes();
    void OnVolumeChanged(SoundType type, float volume);
    void SetVolumeOnOff(SoundType type, bool isOn);
    void PlaySample(SoundType type);

    Ptr<TabControllerWithSelectionAnimation> _tabController;
    std::vector<Ptr<Node>> _pages;
    std::vector<Ptr<SystemSoundUnit>> _soundUnit; // by SoundType
    Ptr<BaseRadioGroup> _messageSpeedToggleGroup; // its buttons by MessageSpeedType
    Ptr<StorySampleMessageSpeedUnit> _sampleMessageUnit;
    std::vector<NotificationToggleMap> _notificationToggleMap;
    Ptr<BaseRadioGroup> _lightWeightToggleGroup; // full movies, then light ones

    std::string _sampleVoice;
    std::map<SoundType, Throttle> _samples; // none for the music, and none before the player's first change
    std::array<float, 4> _priVolumeList{};  // to which a muted kind comes back
    bool _isMovieLightWeightInInit = false;
};
