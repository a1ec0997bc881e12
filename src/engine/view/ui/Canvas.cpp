/*
 * Fits canvases to the screen by their design size, and draws them as layers: InOrder sorts them,
 * DrawAll draws them from back to front.
 */
#include "engine/view/ui/Canvas.h"

#include "engine/base/ComponentClass.h"
#include "engine/view/draw/DrawList.h"
#include "engine/view/ui/CanvasGroup.h"

namespace engine
{

COMPONENT(Canvas)

void Canvas::SetSortingOrder(int order)
{
    _sortingOrder = order;
    Redraw();
}

void Canvas::SetOnTop(bool onTop)
{
    _onTop = onTop;
    Redraw();
}

void Canvas::SetDesign(Vec2 size, Fitting fitting)
{
    _design = size;
    _fitting = fitting;
    Fit();
}

void Canvas::Fit()
{
    if (_design.x <= 0 || _design.y <= 0)
        return;
    const Vec2 screen = Tree::Root().Size();
    // A 1000 x 1000 design on a 2000 x 1000 screen has the ratios 2 and 1: Inside takes 1, Cover
    // 2.
    const auto [inside, covering] = std::minmax({screen.x / _design.x, screen.y / _design.y});
    SetScale(_fitting == Fitting::Inside ? inside : covering);
}

void Canvas::SetScale(float scale)
{
    Node& node = GetNode();
    node.SetAnchors({0.5f, 0.5f}, {0.5f, 0.5f});
    node.SetPosition({});
    // Divided by the scale, so that the scaled canvas spans just the screen.
    node.SetSizeDelta(Tree::Root().Size() * (1 / scale));
    node.SetScale(scale);
}

void Canvas::FitAll()
{
    std::vector<Canvas*> canvases;
    Tree::Root().CollectInChildren(canvases);
    for (Canvas* canvas : canvases)
        canvas->Fit();
}

std::vector<Node*> Canvas::InOrder()
{
    const auto place = [](const Node* node)
    {
        const auto* canvas = node->Get<Canvas>();
        return std::pair(canvas->_onTop, canvas->_sortingOrder);
    };
    std::vector<Node*> nodes{&Tree::Root()};
    // The root stays first, as the search starts behind it; canvases of equal place keep the order
    // in which they were found.
    for (Node* node : Tree::FindCanvases())
        if (node->Get<Canvas>())
            nodes.insert(std::ranges::upper_bound(nodes.begin() + 1, nodes.end(), place(node), {}, place), node);
    return nodes;
}

void Canvas::DrawAll(DrawList& list)
{
    for (Node* node : InOrder())
    {
        // The groups above a canvas count for it too, though it is drawn apart from them; its own
        // group adds itself in Draw.
        list.alpha = CanvasGroup::Over(node->Parent()).alpha;
        Tree::Draw(*node, list);
    }
}

} // namespace engine
