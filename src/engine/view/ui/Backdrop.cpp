/*
 * Scales a node until it covers its screen, and shifts it so that the focus stays in view.
 */
#include "engine/view/ui/Backdrop.h"

#include "engine/base/ComponentClass.h"
#include "engine/view/ui/Canvas.h"

namespace engine
{

COMPONENT(Backdrop)

void Backdrop::Update()
{
    Node& node = GetNode();
    const Canvas* canvas = node.GetInParents<Canvas>();
    const Backdrop* outer = node.Parent() ? node.Parent()->GetInParents<Backdrop>() : nullptr; // enlarges this one too
    const Vec2 screen = (outer ? outer->GetNode() : canvas ? canvas->GetNode() : Tree::Root()).Size();
    const float enlargement = std::max({1.0f, screen.x / node.Width(), screen.y / node.Height()});
    const Vec2 hidden = node.Size() * enlargement - screen;
    // A focus at the top, y = 0, with 100 units of height hidden gives -50: the picture moves down
    // and loses only its lower part.
    const Vec2 shift{(0.5f - _focus.x) * hidden.x, (_focus.y - 0.5f) * hidden.y};
    if (enlargement == _enlargement && shift == _shift)
        return;
    _enlargement = enlargement;
    // The last shift is taken back first, so that shifts do not add up.
    node.SetPosition(node.Position() + shift - std::exchange(_shift, shift));
    node.SetScale({_drawnScale.x * enlargement, _drawnScale.y * enlargement, 1});
}

} // namespace engine
