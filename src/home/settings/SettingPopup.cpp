/*
 * Runs the settings popup, whose pages cover sound, message speed, notifications and light movies.
 * SetData measures the sample sounds, fills each page from the local save and only then arms the
 * samples. Changes go straight into the save object in memory and, for volumes, to the players, so
 * there is no confirm step. OnClose puts the players' volumes right and rebuilds the page if the
 * movie setting differs, and Destroyed writes the settings out.
 */
#include "home/settings/SettingPopup.h"

#include "api/localsave/LocalSaveMypage.h"
#include "api/localsave/LocalSaveSetting.h"
#include "api/userdata/UserInfo.h"
#include "controls/button/BaseRadioGroup.h"
#include "controls/sound/SoundManager.h"
#include "controls/sound/YarboSoundManager.h"
#include "controls/tab/TabControllerWithSelectionAnimation.h"
#include "engine/base/ComponentClass.h"
#include "engine/view/sound/AudioClip.h"
#include "engine/view/ui/Slider.h"
#include "masterdata/tables/Message.h"
#include "resources/ResourceManager.h"
#include "shell/page/YarboUiChangeSceneManager.h"
#include "shell/tooltip/YarboTooltipManager.h"

COMPONENT(SettingPopup, OnClickResetSoundSetting, OnNotificationTypeChanged)

namespace
{

using enum SettingPopup::SoundType;
constexpr SettingPopup::SoundType soundTypes[] = {BGM, SE, VOICE, MOVIE};
constexpr const char* sampleSe = "se_main";

/// A movie's volume is tried on the voices' player.
void SetPlayerVolume(SettingPopup::SoundType type)
{
    const SoundManager& sounds = *SoundManager::Instance();
    const float volume = SystemSoundUnit::SavedVolume(type);
    if (type == BGM)
        sounds.bgmController->SetVolume(volume);
    else if (type == SE)
        sounds.seController->SetVolume(volume);
    else
        sounds.voiceController->SetVolume(volume);
}

// Loads the whole sound just to learn how long it lasts.
Task<double> LengthOf(std::string bundleName)
{
    const auto sound = co_await ResourceManager::LoadAssetAsync<SoundAsset>(bundleName);
    co_return (co_await AudioClip::Load(bundleName, sound->bytes))->Length();
}

// A button that is not in the group gives the number of buttons, one past the last index.
int IndexOf(BaseRadioGroup& group, const BaseButton* button)
{
    const auto& toggles = group.GetToggles();
    return static_cast<int>(std::ranges::find(toggles, button, &Ptr<BaseButton>::Get) - toggles.begin());
}

} // namespace

Task<> SettingPopup::SetData(int tab)
{
    // The favorite member's id is put before 1001, so member 7 gives "71001".
    _sampleVoice = fmt::format("{}1001", Store<UserInfo>().user->favoriteMemberId);
    const double seLength = co_await LengthOf(YarboSoundManager::GetSeAssetBundleName(sampleSe));
    const double voiceLength = co_await LengthOf(YarboSoundManager::GetVoiceAssetPath(_sampleVoice));

    InitSoundPage();
    InitSystemPage();
    InitNotificationPage();
    InitLightWeightPage();
    _tabController->Initialize(tab, [this](int index) { OnTabChanged(index); });
    OnTabChanged(tab);
    // Filled last: until then PlaySample finds no entry, so setting up the pages makes no sound.
    // The throttle gets half the length, 1.5 for a sample of 3. BGM has no entry and so never
    // plays a sample.
    _samples = {{SE, Throttle(seLength / 2)}, {VOICE, Throttle(voiceLength / 2)}, {MOVIE, Throttle(voiceLength / 2)}};
}

Task<> SettingPopup::OnClose(CloseType)
{
    // A movie sample leaves the voice player at the movie volume, so the voice volume is set again
    // here. MOVIE is left out because it would change that player once more.
    for (const SoundType type : {BGM, SE, VOICE})
        SetPlayerVolume(type);

    // A page chooses how it shows movies when it is built; one that is on its way has yet to be.
    auto& pages = *YarboUiChangeSceneManager::Instance();
    // Compared with the value at opening, so switching there and back does not rebuild the page.
    if (LocalSaveSetting::Instance().isMovieLightWeight != _isMovieLightWeightInInit && pages.IsChangeSceneFinished())
        pages.ProcessScene(pages.CurrentSceneScheduler(), false, true);
    return {};
}

void SettingPopup::Destroyed()
{
    LocalSaveSetting::Instance().Save();
}

void SettingPopup::OnTabChanged(int index)
{
    for (int place = 0; const auto& page : _pages)
        page->SetActive(place++ == index);

    LocalSaveMypage& mypage = LocalSaveMypage::Instance();
    // The exchange marks the tab as seen and tells whether it was already, so the save is written
    // only on the first visit. The index is tested first, or any other tab would set the mark.
    if (index == lightSettingTabIndex && !std::exchange(mypage.islightSettingChecked, true))
        mypage.Save();
}

// ---- Sound ----

void SettingPopup::InitSoundPage()
{
    ShowVolumes();
    LocalSaveSetting defaults; // for one that was muted when the popup was last closed
    for (const SoundType type : soundTypes)
    {
        const float saved = SystemSoundUnit::SavedVolume(type);
        // A saved 0.4 is kept as the volume to return to. A saved 0 would leave nothing to switch
        // back on, so the default takes its place.
        _priVolumeList[std::to_underlying(type)] = saved != 0 ? saved : SystemSoundUnit::VolumeOf(defaults, type);
        Row(type).Initialize(type, [this](SoundType type, bool isOn) { SetVolumeOnOff(type, isOn); });
        Keep(Row(type).GetSlider().onChange.Subscribe([this, type](float volume) { OnVolumeChanged(type, volume); }));
        Keep(Row(type).GetSlider().onRelease.Subscribe([this, type](float) { PlaySample(type); }));
    }
}

void SettingPopup::ShowVolumes()
{
    for (const SoundType type : soundTypes)
        Row(type).SetValue(SystemSoundUnit::SavedVolume(type));
}

void SettingPopup::OnVolumeChanged(SoundType type, float volume)
{
    // SavedVolume gives a reference into the settings. It is written first because SetPlayerVolume
    // reads the volume from there.
    SystemSoundUnit::SavedVolume(type) = volume;
    SetPlayerVolume(type);
    PlaySample(type);
}

void SettingPopup::SetVolumeOnOff(SoundType type, bool isOn)
{
    float& before = _priVolumeList[std::to_underlying(type)];
    // Switching off at 0.6 remembers 0.6 and moves the slider to 0; switching on brings 0.6 back.
    // If the slider is already at 0, the older volume is kept.
    if (const float volume = Row(type).GetSlider().GetValue(); !isOn && volume != 0)
        before = volume;
    Row(type).SetValue(isOn ? before : 0);
    Row(type).SliderOnOff(Row(type).GetSlider().GetValue()); // one whose default is silence stays off
}

void SettingPopup::PlaySample(SoundType type)
{
    const auto sample = _samples.find(type);
    if (sample == _samples.end() || !sample->second.Passes())
        return;
    // Voices and movies share a player, which may still have the other's volume from the last
    // sample.
    SetPlayerVolume(type);
    if (type == SE)
        YarboSoundManager::Instance().PlaySe(sampleSe);
    else
        YarboSoundManager::Instance().PlayVoice(_sampleVoice);
}

Task<> SettingPopup::OnClickResetSoundSetting()
{
    LocalSaveSetting::Instance().ResetSoundSetting();
    // The reset changes only the stored values, so the sliders and the movie choice have to be
    // shown again.
    ShowVolumes();
    _lightWeightToggleGroup->ChangeSelectTab(LocalSaveSetting::Instance().isMovieLightWeight);
    co_await YarboTooltipManager::Instance()->ShowPopTooltip(Message(Msg::SETTING_SOUND_RESET));
}

// ---- The other pages; their buttons are silent, and the sample sounds for them ----

void SettingPopup::InitSystemPage()
{
    const MessageSpeedType saved = LocalSaveSetting::Instance().messageSpeedType;
    _messageSpeedToggleGroup->ChangeSelectTab(std::to_underlying(saved));
    _sampleMessageUnit->Play(saved);
    Keep(_messageSpeedToggleGroup->onRadioChanged.Subscribe(
        [this](const BaseButton* chosen)
        {
            PlaySample(SE);
            // The position of the button is used as the enum value, so the buttons must stand in
            // the order of the speeds.
            const auto speed = MessageSpeedType(IndexOf(*_messageSpeedToggleGroup, chosen));
            LocalSaveSetting::Instance().messageSpeedType = speed;
            _sampleMessageUnit->Play(speed);
        }));
}

void SettingPopup::InitNotificationPage()
{
    // Each type is a bit of the stored number, and its button is on when that bit is set.
    for (const NotificationToggleMap& toggle : _notificationToggleMap)
        toggle.button->SetOnOff(LocalSaveSetting::Instance().notificationType & std::to_underlying(toggle.type));
}

void SettingPopup::OnNotificationTypeChanged()
{
    PlaySample(SE);
    // Built up from nothing at each change: types worth 1 and 4 would give 5. A type without a
    // button in the map is therefore dropped.
    int allowed = 0;
    for (const NotificationToggleMap& toggle : _notificationToggleMap)
        if (toggle.button->IsOn())
            allowed |= std::to_underlying(toggle.type);
    LocalSaveSetting::Instance().notificationType = allowed;
}

void SettingPopup::InitLightWeightPage()
{
    // Kept unchanged while the popup is open, for the comparison in OnClose.
    _isMovieLightWeightInInit = LocalSaveSetting::Instance().isMovieLightWeight;
    _lightWeightToggleGroup->ChangeSelectTab(_isMovieLightWeightInInit);
    Keep(_lightWeightToggleGroup->onRadioChanged.Subscribe(
        [this](const BaseButton* chosen)
        {
            PlaySample(SE);
            // The second button means light movies, which matches the selection above, where true
            // selects index 1.
            LocalSaveSetting::Instance().isMovieLightWeight = IndexOf(*_lightWeightToggleGroup, chosen) == 1;
        }));
}
