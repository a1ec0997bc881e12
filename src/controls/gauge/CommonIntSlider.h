#pragma once

#include "controls/gauge/IntControl.h"
#include "engine/view/ui/Touch.h"

namespace engine
{
class Image;
}

/// A handle that is dragged along a track and comes to rest on whole numbers. The template is ui/int_slider.
class CommonIntSlider final : public IntControl, public DragHandler
{
public:
    // Only while it is enabled.
    Event<const PointerEvent&> beginDragObservable;
    Event<const PointerEvent&> dragObservable;
    Event<const PointerEvent&> endDragObservable;

    /// As it is, also outside the bounds.
    void SetValue(int value) { _reactiveValue.Set(value); }

    void OnBeginDrag(const PointerEvent& event) override;
    void OnDrag(const PointerEvent& event) override;
    void OnEndDrag(const PointerEvent& event) override;

    FIELDS(Component, _fillAreaRect, _fillRect, _handleRect, _handleImage, _handleEnableColor, _handleDisableColor)

protected:
    void Show() override;

private:
    void PlaceHandle(float share);

    Ptr<Node> _fillAreaRect; // the track, and the parent of the next two
    Ptr<Node> _fillRect;
    Ptr<Node> _handleRect;
    Ptr<Image> _handleImage;
    Color _handleEnableColor;
    Color _handleDisableColor{0.5f, 0.5f, 0.5f, 1};
    bool _isDragging = false;
};
