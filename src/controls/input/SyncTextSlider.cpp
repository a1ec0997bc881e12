/*
 * Writes the slider's value as a whole percentage, rounded and not cut: 0.296 gives 30%.
 */
#include "controls/input/SyncTextSlider.h"

#include "controls/text/BaseText.h"
#include "engine/base/ComponentClass.h"

COMPONENT(SyncTextSlider, OnValueChanged)

void SyncTextSlider::SetValue(float value)
{
    _slider->SetValue(value);
    OnValueChanged();
}

void SyncTextSlider::OnValueChanged()
{
    _text->SetText(std::to_string(std::lrint(_slider->GetValue() * 100)) + "%");
}
