/*
 * Turns a pressed or dragged point into a share of the node's width, and moves the anchors of fill
 * and handle to match.
 */
#include "engine/view/ui/Slider.h"

#include "engine/base/ComponentClass.h"

namespace engine
{

COMPONENT(Slider)

void Slider::SetValue(float value)
{
    value = std::clamp(value, 0.0f, 1.0f);
    if (_value == value)
        return;
    _value = value;
    Show();
    onChange.Publish(_value);
}

void Slider::Follow(const PointerEvent& event)
{
    const Rect area = GetNode().Area();
    // With an area from -100 to 100, a touch at 50 gives 150 / 200 = 0.75.
    if (area.Size().x > 0)
        SetValue((event.In(GetNode()).x - area.min.x) / area.Size().x);
}

void Slider::Show()
{
    if (_fill)
        _fill->SetAnchors({0, _fill->AnchorMin().y}, {_value, _fill->AnchorMax().y});
    if (_handle)
        _handle->SetAnchors({_value, _handle->AnchorMin().y}, {_value, _handle->AnchorMax().y});
}

} // namespace engine
