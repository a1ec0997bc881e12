/*
 * Passes a cell's click on to its list and gives a new cell its entrance. Both read the
 * ListContext through the cell's list, so ListView sets that list before it calls Appear.
 */
#include "controls/list/ListCell.h"

#include "engine/base/ComponentClass.h"
#include "engine/view/ui/Fade.h"

COMPONENT(ListCellBase, OnClickCell)

void ListCellBase::OnClickCell()
{
    if (const auto onCellClicked = GetContext().onCellClicked) // which may set another
        onCellClicked(_index);
}

void ListCellBase::Appear()
{
    ListContext& context = GetContext();
    Node& node = GetNode();
    if (animType == CellAnimation::SCALE)
    {
        node.SetScale(0);
        Tween::Scale(node, context.scale, animaTime)
            .SetDelay(static_cast<float>(std::max(0, context.initCount++)) * waitTime)
            .SetEase(easeType)
            .SetTime(TimeKind::Real);
        // The tween already ends at the context's scale; the other kinds of entrance get that
        // scale at once below.
        return;
    }
    if (context.scale != Vec3{1, 1, 1})
        node.SetScale(context.scale);
    if (animType == CellAnimation::FADE)
    {
        CanvasGroup& group = node.Get<CanvasGroup>() ? *node.Get<CanvasGroup>() : node.Add<CanvasGroup>();
        group.SetAlpha(0);
        Fade(group, 1, animaTime).SetTime(TimeKind::Real);
    }
}
