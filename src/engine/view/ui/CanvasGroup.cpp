/*
 * Brings together the alphas and touch rules of nested groups in two ways: Over walks up from a
 * node when asked, while Draw and DrawOver carry the alpha along in the draw list.
 */
#include "engine/view/ui/CanvasGroup.h"

#include "engine/base/ComponentClass.h"
#include "engine/view/draw/DrawList.h"

namespace engine
{

COMPONENT(CanvasGroup)

void CanvasGroup::SetAlpha(float alpha)
{
    if (_alpha == alpha)
        return;
    _alpha = alpha;
    Redraw();
}

void CanvasGroup::SetIgnoresParents(bool ignores)
{
    _ignoresParents = ignores;
    Redraw();
}

CanvasGroup::Sum CanvasGroup::Over(const Node* node)
{
    Sum sum;
    for (; node; node = node->Parent())
    {
        const auto* group = node->Get<CanvasGroup>();
        if (!group || !group->IsEnabled())
            continue;
        sum.alpha *= group->_alpha;
        sum.interactable &= group->_interactable;
        sum.blocksTouches &= group->_blocksTouches;
        // This group has been counted already; those above it are left out.
        if (group->_ignoresParents)
            break;
    }
    return sum;
}

void CanvasGroup::Draw(DrawList& list)
{
    // Kept for DrawOver, which restores it for what is drawn after this group. A group of 0.5
    // inside one of 0.5 draws at 0.25.
    _alphaOutside = list.alpha;
    list.alpha = _ignoresParents ? _alpha : list.alpha * _alpha;
}

void CanvasGroup::DrawOver(DrawList& list)
{
    list.alpha = _alphaOutside;
}

} // namespace engine
