/*
 * Asks the draw list for a blur of `_amount` when its turn to be drawn comes.
 */
#include "engine/view/ui/BlurBehind.h"

#include "engine/base/ComponentClass.h"
#include "engine/view/draw/DrawList.h"

namespace engine
{

COMPONENT(BlurBehind)

void BlurBehind::Draw(DrawList& list)
{
    list.BlurBehind(_amount);
}

} // namespace engine
