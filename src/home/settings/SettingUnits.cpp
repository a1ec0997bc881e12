/*
 * Runs two parts of the settings: a volume row with slider, switch and percentage, and a sample
 * line that types itself. Moving the slider sets the switch from its value, while pressing the
 * switch flips the state and tells the owner through the callback. Neither path writes the saved
 * settings here.
 */
#include "home/settings/SettingUnits.h"

#include "api/localsave/LocalSaveSetting.h"
#include "controls/button/BaseButton.h"
#include "controls/text/BaseText.h"
#include "engine/base/ComponentClass.h"
#include "engine/base/Utf8.h"
#include "engine/base/Wait.h"
#include "engine/view/ui/Slider.h"
#include "rules/StoryText.h"

COMPONENT(SystemSoundUnit, OnValueChanged, OnClickOnOff)

void SystemSoundUnit::Initialize(SoundType soundType, std::function<void(SoundType, bool)> onOffCallBack)
{
    _soundType = soundType;
    _onOffCallBack = std::move(onOffCallBack);

    // Sets the look without calling the callback. The slider is not touched either, so the
    // percentage shows what it holds until SetValue.
    Switch(SavedVolume(soundType) != 0);
    SetText();
}

float& SystemSoundUnit::VolumeOf(LocalSaveSetting& settings, SoundType soundType)
{
    // The order must match the numbers of SoundType: MOVIE is 3 and picks the fourth field. A
    // number outside the array throws.
    return *std::array{&settings.bgm, &settings.se, &settings.voice, &settings.movie}.at(std::to_underlying(soundType));
}

float& SystemSoundUnit::SavedVolume(SoundType soundType)
{
    return VolumeOf(LocalSaveSetting::Instance(), soundType);
}

void SystemSoundUnit::SetOnOff(bool isOn)
{
    _isOn = isOn;
    _onOffButton->SetOnOff(isOn);
}

void SystemSoundUnit::EnableStatus(bool isOn)
{
    _disableHandle->SetActive(!isOn);
    _value->SetFontColor(isOn ? BaseText::FontColorType::black1 : BaseText::FontColorType::gray1);
}

void SystemSoundUnit::Switch(bool isOn)
{
    SetOnOff(isOn);
    EnableStatus(isOn);
}

void SystemSoundUnit::SetText()
{
    // Rounds to the nearest whole: 0.756 shows as "76%".
    _text->SetText(fmt::format("{}%", std::lrint(_slider->GetValue() * 100)));
}

void SystemSoundUnit::SetValue(float value)
{
    _slider->SetValue(value);
    SetText();
}

void SystemSoundUnit::OnValueChanged()
{
    SliderOnOff(_slider->GetValue());
    SetText();
}

void SystemSoundUnit::OnClickOnOff()
{
    // Flips first, so that the callback gets the new state.
    Switch(!_isOn);
    if (_onOffCallBack)
        _onOffCallBack(_soundType, _isOn);
}

COMPONENT(StorySampleMessageSpeedUnit)

void StorySampleMessageSpeedUnit::Play(MessageSpeedType type)
{
    // Stops a line still being typed; otherwise two tasks would write to the same text.
    _typing.Cancel();
    _typing = CancelSource{DestroyToken()};
    _text->SetText("");
    Type(type, _typing.Token()).Forget();
}

Task<> StorySampleMessageSpeedUnit::Type(MessageSpeedType type, CancelToken ct)
{
    constexpr double pauseBeforeAll = 0.3;
    const bool isAtOnce = type == MessageSpeedType::ALL;
    // Ends once the whole sample is shown, so ALL takes a single pass after its pause.
    for (int count = 1; _text->GetText() != _sampleText; ++count)
    {
        co_await Delay(isAtOnce ? pauseBeforeAll : StoryUtil::GetMessageSpeed(type), ct);
        _text->SetText(isAtOnce ? _sampleText : std::string(Utf8::First(_sampleText, count)));
    }
}
