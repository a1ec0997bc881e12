#pragma once

#include "engine/base/Node.h"

namespace engine
{

/// A smooth curve through the children of its node, in their order. Move a child to move its point.
class BezierSpline final : public Component
{
public:
    int Count() const { return static_cast<int>(GetNode().Children().size()); }
    Node& Point(int index) const { return *GetNode().Children().at(static_cast<std::size_t>(index)); }

    /// A place in the world, from the first point at 0 to the last at 1; each stretch takes the same time. Without
    /// points it is the node's own place.
    Vec2 GetPoint(float normalizedTime) const;
};

} // namespace engine
