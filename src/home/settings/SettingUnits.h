#pragma once

#include "core/util/YarboEnum.h"
#include "engine/base/Node.h"

class BaseButton;
class BaseText;
struct LocalSaveSetting;
namespace engine
{
class Slider;
}

/// One volume of the settings, with its switch. It shows and tells; saving is its owner's. The template is ui/volume.
class SystemSoundUnit final : public Component
{
public:
    MEMBER_ENUM(SoundType, int, BGM = 0, SE = 1, VOICE = 2, MOVIE = 3)

    /// Its field of these settings, and of those in force.
    static float& VolumeOf(LocalSaveSetting& settings, SoundType soundType);
    static float& SavedVolume(SoundType soundType);

    /// It is on unless the saved volume is 0.
    void Initialize(SoundType soundType, std::function<void(SoundType, bool isOn)> onOffCallBack);

    bool IsOn() const { return _isOn; }
    Slider& GetSlider() const { return *_slider; }
    void SetValue(float value);
    /// On unless the value is 0.
    void SliderOnOff(float value) { Switch(value != 0); }
    void SetOnOff(bool isOn);
    void EnableStatus(bool isOn);

    void OnValueChanged();
    /// Leaves the slider as it is.
    void OnClickOnOff();

    FIELDS(Component, _onOffButton, _value, _slider, _text, _disableHandle)

private:
    void Switch(bool isOn);
    void SetText();

    Ptr<BaseButton> _onOffButton;
    Ptr<BaseText> _value; // its name
    Ptr<Slider> _slider;
    Ptr<BaseText> _text;
    Ptr<Node> _disableHandle;

    SoundType _soundType = SoundType::BGM;
    bool _isOn = true;
    std::function<void(SoundType, bool)> _onOffCallBack;
};

/// A line that types itself at a speed that the player may choose. The template is ui/speed_sample.
class StorySampleMessageSpeedUnit final : public Component
{
public:
    /// From its beginning.
    void Play(MessageSpeedType type);

    FIELDS(Component, _text, _sampleText)

private:
    Task<> Type(MessageSpeedType type, CancelToken ct);

    Ptr<BaseText> _text;
    std::string _sampleText = "サンプルテキストサンプルテキスト";
    CancelSource _typing;
};
