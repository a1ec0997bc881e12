/*
 * Insets a node from its parent by the cut-off of the screen, which all safe areas share; changing
 * it asks each one found in the tree to arrange itself again.
 */
#include "engine/view/ui/SafeArea.h"

#include "engine/base/ComponentClass.h"

namespace engine
{

COMPONENT(SafeArea)

void SafeArea::SetCutOff(const Insets& insets)
{
    _cutOff = insets;
    std::vector<SafeArea*> areas;
    Tree::Root().CollectInChildren(areas);
    for (SafeArea* area : areas)
        area->GetNode().RequestArrange();
}

void SafeArea::SetEdges(SafeEdge left, SafeEdge top, SafeEdge right, SafeEdge bottom)
{
    _left = left;
    _top = top;
    _right = right;
    _bottom = bottom;
    GetNode().RequestArrange();
}

void SafeArea::Arrange()
{
    // Both sides take the larger inset: 40 on the left and 0 on the right keep 40 free on each
    // balanced side.
    const float sides = std::max(_cutOff.left, _cutOff.right);
    const float ends = std::max(_cutOff.top, _cutOff.bottom);
    const auto keep = [](SafeEdge edge, float distance) { return edge == SafeEdge::Balanced ? distance : 0; };
    GetNode().SetAnchors({0, 0}, {1, 1});
    GetNode().SetOffsets({keep(_left, sides), keep(_bottom, ends)}, {-keep(_right, sides), -keep(_top, ends)});
}

} // namespace engine
