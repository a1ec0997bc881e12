#pragma once

#include "engine/base/Node.h"
#include "engine/view/draw/Sprite.h"

namespace engine
{

/// Whether content keeps away from an edge of the screen. Balanced keeps as far as the worse of the two opposite edges
/// asks for, so that the middle stays the middle.
NAMED_ENUM(SafeEdge, int, Off, Balanced)

/// Covers its parent, which covers the screen, but for what rounded corners and cameras take away.
class SafeArea final : public Component
{
public:
    /// In design units.
    static void SetCutOff(const Insets& insets);

    void SetEdges(SafeEdge left, SafeEdge top, SafeEdge right, SafeEdge bottom);

    FIELDS(Component, _left, _top, _right, _bottom)

protected:
    bool ComesFirst() const override { return true; }
    bool ArrangesChildren() const override { return true; }
    void Arrange() override;

private:
    inline static Insets _cutOff;

    SafeEdge _left = SafeEdge::Balanced;
    SafeEdge _top = SafeEdge::Off;
    SafeEdge _right = SafeEdge::Balanced;
    SafeEdge _bottom = SafeEdge::Off;
};

} // namespace engine
