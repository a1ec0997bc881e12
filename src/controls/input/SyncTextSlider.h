#pragma once

#include "engine/view/ui/Slider.h"

class BaseText;

/// A slider with its value in percent beside it: ui/percent_slider.
class SyncTextSlider final : public Component
{
public:
    Slider& GetSlider() const { return *_slider; }
    void SetValue(float value);
    void OnValueChanged();

    FIELDS(Component, _slider, _text)

protected:
    void Created() override { OnValueChanged(); }

private:
    Ptr<Slider> _slider;
    Ptr<BaseText> _text;
};
