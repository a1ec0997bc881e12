#include "Screen.h"

#include "engine/view/ui/Canvas.h"
#include "engine/view/ui/CanvasGroup.h"
#include "engine/view/ui/Label.h"
#include "engine/view/ui/Touch.h"

namespace
{

bool IsSeen(const Node& node)
{
    if (CanvasGroup::Sum over = CanvasGroup::Over(&node); over.alpha < 0.05f)
        return false;
    const Vec2 size = node.Size();
    const Affine& world = node.World();
    const Vec2 at = world.Apply(node.Area().Centre());
    const Vec2 half = Tree::Root().Size() * 0.5f;
    return std::abs(world.a) * size.x > 1 && std::abs(at.x) <= half.x && std::abs(at.y) <= half.y;
}

/// Every active node, the topmost first.
template<class Visit>
void EachFromTop(Visit visit)
{
    const auto walk = [&](this auto self, Node& node, bool isCanvas) -> bool
    {
        if (!isCanvas && node.Get<Canvas>())
            return false; // has its turn in the order of the canvases
        const auto& children = node.Children();
        for (auto child = children.rbegin(); child != children.rend(); ++child)
            if ((*child)->IsActiveInTree() && self(**child, false))
                return true;
        return visit(node);
    };
    const std::vector<Node*> canvases = Canvas::InOrder();
    for (auto canvas = canvases.rbegin(); canvas != canvases.rend(); ++canvas)
        if (walk(**canvas, true))
            return;
}

std::string TextOf(const Node& node)
{
    const auto* label = node.Get<Label>();
    return label && label->IsActiveAndEnabled() && IsSeen(node) ? label->GetText() : std::string();
}

bool IsBelow(const Node* node, const Node& ancestor)
{
    while (node && node != &ancestor)
        node = node->Parent();
    return node;
}

} // namespace

Node* Screen::Find(const Thing& thing)
{
    Node* found = nullptr;
    const auto slash = thing.word.rfind('/');
    EachFromTop(
        [&](Node& node)
        {
            const bool fits = thing.isText ? TextOf(node).contains(thing.word)
                                           : node.name == thing.word.substr(slash + 1) && IsSeen(node) &&
                                                 (slash == std::string::npos || node.Path().ends_with(thing.word));
            if (fits)
                found = &node;
            return fits;
        });
    return found;
}

std::optional<Vec2> Screen::Reach(Node& node)
{
    const Vec2 point = node.ToWorld(node.Area().Centre());
    Node* top = Touch::TopAt(point);
    if (top && (IsBelow(&node, *top) || IsBelow(top, node)))
        return point;
    return std::nullopt;
}

std::string Screen::Texts()
{
    std::string all;
    EachFromTop(
        [&](Node& node)
        {
            if (const std::string text = TextOf(node); !text.empty())
                all += "\n    " + text;
            return false;
        });
    return all;
}
