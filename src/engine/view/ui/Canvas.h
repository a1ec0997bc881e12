#pragma once

#include "engine/base/Node.h"

namespace engine
{

/// A layer of the screen: drawn and touched in its own order, wherever it stands in the tree.
class Canvas final : public Component
{
public:
    int GetSortingOrder() const { return _sortingOrder; }
    void SetSortingOrder(int order);
    /// Lies over every canvas that does not, whatever the sorting orders.
    void SetOnTop(bool onTop);

    MEMBER_ENUM(Fitting, int, Inside, Cover)

    /// Scales the canvas, whatever size the screen takes, so that all of this design is seen, or so that it covers the
    /// screen. Without a design it takes the screen as it is.
    void SetDesign(Vec2 size, Fitting fitting);
    Fitting GetFitting() const { return _fitting; }
    float GetScale() const { return GetNode().Scale().x; }
    void SetScale(float scale);

    /// From back to front; the tree's root, with what stands on no canvas, comes first.
    static std::vector<Node*> InOrder();
    static void DrawAll(DrawList& list);
    /// After the screen changed its size.
    static void FitAll();

    FIELDS(Component, _sortingOrder, _onTop, _design, _fitting)

protected:
    bool IsCanvas() const override { return true; }
    void Enabled() override { Fit(); }

private:
    void Fit();

    int _sortingOrder = 0;
    bool _onTop = false;
    Vec2 _design;
    Fitting _fitting = Fitting::Inside;
};

} // namespace engine
