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
    const Vec2 screen = (canvas ? canvas->GetNode() : Tree::Root()).Size();
    const float enlargement = std::max({1.0f, screen.x / node.Width(), screen.y / node.Height()});
    if (enlargement == _enlargement)
        return;
    _enlargement = enlargement;
    node.SetScale({_drawnScale.x * enlargement, _drawnScale.y * enlargement, 1});
}

} // namespace engine
