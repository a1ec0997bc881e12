/*
 * Scales each child that has an area by the smaller of its two side ratios, so neither side
 * overflows.
 */
#include "controls/image/ScaleToFit.h"

COMPONENT(ScaleToFit)

void ScaleToFit::Arrange()
{
    const Vec2 room = GetNode().Size();
    for (Node* child : GetNode().Children())
        if (const Vec2 size = child->Size(); size.x > 0 && size.y > 0)
            child->SetScale(std::min(room.x / size.x, room.y / size.y));
}
