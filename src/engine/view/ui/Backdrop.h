#pragma once

#include "engine/base/Node.h"

namespace engine
{

/// Enlarges its node, which stands in the middle, until it covers a screen of another shape than it was drawn for.
class Backdrop final : public Component
{
protected:
    void Created() override { _drawnScale = GetNode().Scale(); }
    void Enabled() override { Update(); }
    void Update() override;

private:
    Vec3 _drawnScale;
    float _enlargement = 1;
};

} // namespace engine
