/*
 * Turns a whole number into a share from 0 to 1 of the track, and a drag back into a number.
 * During a drag the handle follows the finger and Show leaves it alone; afterwards Show puts it on
 * the place of the value.
 */
#include "controls/gauge/CommonIntSlider.h"

#include "engine/view/ui/Image.h"

COMPONENT(CommonIntSlider)

void CommonIntSlider::Show()
{
    _handleImage->SetColor(IsEnable() ? _handleEnableColor : _handleDisableColor);
    const auto range = static_cast<float>(GetMaxValue() - GetMinValue());
    // The value 3 between 0 and 10 gives 0.3. Equal or crossed bounds give 0, which avoids a
    // division by zero.
    if (!_isDragging)
        PlaceHandle(range > 0 ? static_cast<float>(GetValue() - GetMinValue()) / range : 0);
}

void CommonIntSlider::PlaceHandle(float share)
{
    share = std::clamp(share, 0.f, 1.f);
    _fillRect->SetAnchors({0, _fillRect->AnchorMin().y}, {share, _fillRect->AnchorMax().y});
    _handleRect->SetAnchors({share, _handleRect->AnchorMin().y}, {share, _handleRect->AnchorMax().y});
}

void CommonIntSlider::OnBeginDrag(const PointerEvent& event)
{
    _isDragging = IsEnable();
    if (_isDragging)
        beginDragObservable.Publish(event);
}

void CommonIntSlider::OnDrag(const PointerEvent& event)
{
    const Rect track = _fillAreaRect->Area();
    if (!IsEnable() || track.Size().x <= 0)
        return;
    // The value is that of where the handle stood, one step behind the finger. Halves go to the even number.
    const auto range = static_cast<float>(std::max(0, GetMaxValue() - GetMinValue()));
    // With bounds of 0 and 10, a handle at 0.34 gives 3.4 and so the value 3.
    SetValue(GetMinValue() + static_cast<int>(std::lrint(_handleRect->AnchorMin().x * range)));
    PlaceHandle((event.In(*_fillAreaRect).x - track.min.x) / track.Size().x);
    dragObservable.Publish(event);
}

void CommonIntSlider::OnEndDrag(const PointerEvent& event)
{
    // Cleared before Show, which would otherwise not place the handle.
    _isDragging = false;
    Show();
    if (IsEnable())
        endDragObservable.Publish(event);
}
