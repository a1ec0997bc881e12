#pragma once

#include "engine/base/Node.h"
#include "engine/view/draw/Sprite.h"

namespace engine
{

/// Shows what is inside the node's rectangle alone, of all below it and of the components after this one. What is cut
/// off takes no touches either.
class ClipRect : public Component
{
public:
    /// Distances of the clip from the node's edges, inwards.
    void SetPadding(const Insets& padding);

    bool Shows(Vec2 world) const { return Area().Contains(GetNode().ToLocal(world)); }

    FIELDS(Component, _padding)

protected:
    void Draw(DrawList& list) override;
    void DrawOver(DrawList& list) override;

    Rect Area() const;

private:
    Insets _padding;
};

/// The same by the alpha of a picture that fills the rectangle.
class PictureMask final : public ClipRect
{
public:
    FIELDS(ClipRect, _sprite)

protected:
    void Draw(DrawList& list) override;

private:
    Sprite _sprite;
};

} // namespace engine
