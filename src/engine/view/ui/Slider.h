#pragma once

#include "engine/base/ComponentHooks.h"
#include "engine/view/ui/Touch.h"

namespace engine
{

/// A value from 0 to 1, set along the width of its node.
class Slider final : public Component, public PressHandler, public DragHandler, public Animated
{
public:
    Event<float> onChange;
    Event<float> onRelease; // the player has let go

    float GetValue() const { return _value; }
    void SetValue(float value);

    void OnPointerDown(const PointerEvent& event) override { Follow(event); }
    void OnPointerUp(const PointerEvent&) override { onRelease.Publish(_value); }
    void OnDrag(const PointerEvent& event) override { Follow(event); }

    FIELDS(Component, _value, _fill, _handle, onChange, onRelease)

protected:
    void Created() override { Show(); }
    void FieldAnimated(const void*) override { Show(); }

private:
    void Follow(const PointerEvent& event);
    void Show();

    float _value = 0;
    OptionalPtr<Node> _fill;   // from the left edge to the value
    OptionalPtr<Node> _handle; // stands on the value
};

} // namespace engine
