#pragma once

#include "engine/view/ui/Touch.h"

/// Tells when a press that began on its node ends, wherever that is. It takes the press from no control.
class PointerUpDetector final : public Component
{
public:
    Event<> onPointerUp;

    FIELDS(Component, onPointerUp)

protected:
    void Created() override;
    void Update() override;
    void Disabled() override { _isDown = false; }

private:
    bool _isDown = false;
};
