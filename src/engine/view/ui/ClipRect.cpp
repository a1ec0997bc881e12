/*
 * Pushes a clip or a mask before the content of a node is drawn, and pops it afterwards.
 */
#include "engine/view/ui/ClipRect.h"

#include "engine/base/ComponentClass.h"
#include "engine/view/draw/DrawList.h"

namespace engine
{

COMPONENT(ClipRect)
COMPONENT(PictureMask)

void ClipRect::SetPadding(const Insets& padding)
{
    _padding = padding;
    Redraw();
}

Rect ClipRect::Area() const
{
    const Rect area = GetNode().Area();
    // y grows upwards, so the bottom padding raises the lower edge.
    return {{area.min.x + _padding.left, area.min.y + _padding.bottom},
            {area.max.x - _padding.right, area.max.y - _padding.top}};
}

void ClipRect::Draw(DrawList& list)
{
    list.transform = GetNode().World();
    list.PushClip(Area());
}

void ClipRect::DrawOver(DrawList& list)
{
    list.Pop();
}

void PictureMask::Draw(DrawList& list)
{
    list.transform = GetNode().World();
    // DrawOver is inherited, so its one Pop also takes off this mask.
    list.PushMask(Area(), _sprite);
}

} // namespace engine
