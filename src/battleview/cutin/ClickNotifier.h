#pragma once

#include "engine/base/Component.h"
#include "engine/view/ui/Touch.h"

/// Tells of the taps on its node.
class ClickNotifier final : public Component, public ClickHandler
{
public:
    Event<const PointerEvent&> onClick;

    void OnPointerClick(const PointerEvent& event) override { onClick.Publish(event); }
};
