#pragma once

#include "engine/base/Node.h"

namespace engine
{

/// Enlarges its node, which stands in the middle, until it covers a screen of another shape than it was drawn for.
class Backdrop final : public Component
{
public:
    FIELDS(Component, _focus)

protected:
    void Created() override { _drawnScale = GetNode().Scale(); }
    void Enabled() override { Update(); }
    void Update() override;

private:
    Vec2 _focus{0.5f, 0.5f}; // what stays in view, as parts of the picture from its upper left corner
    Vec3 _drawnScale;
    float _enlargement = 1;
    Vec2 _shift;
};

} // namespace engine
