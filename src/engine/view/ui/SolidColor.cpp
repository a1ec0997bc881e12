/*
 * Fills the node's area with a single colour, placed by the node's world transform.
 */
#include "engine/view/ui/SolidColor.h"

#include "engine/base/ComponentClass.h"
#include "engine/view/draw/DrawList.h"

namespace engine
{

COMPONENT(SolidColor)

void SolidColor::Draw(DrawList& list)
{
    list.transform = GetNode().World();
    list.Solid(GetNode().Area(), _color);
}

} // namespace engine
