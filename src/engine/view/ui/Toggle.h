#pragma once

#include "engine/view/ui/Touch.h"

namespace engine
{

/// On or off, changed by a tap. In a ToggleGroup above it, one alone is on.
class Toggle final : public Component, public ClickHandler
{
public:
    Event<bool> onChange;

    bool IsOn() const { return _on; }
    void SetOn(bool on);

    void OnPointerClick(const PointerEvent&) override;

    FIELDS(Component, _on, _mark, onChange)

protected:
    void Created() override;

private:
    bool _on = false;
    OptionalPtr<Node> _mark; // shown while it is on
};

class ToggleGroup final : public Component
{
};

} // namespace engine
