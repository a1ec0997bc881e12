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

    /// Scales the canvas so that the screen is as wide (match 0) or as high (match 1) as this design; between the two,
    /// it follows both. Without a design it takes the screen as it is.
    void SetDesign(Vec2 size, float match);
    Vec2 GetDesign() const { return _design; }
    float GetMatch() const { return _match; }
    float GetScale() const { return GetNode().Scale().x; }
    void SetScale(float scale);

    /// From back to front; the tree's root, with what stands on no canvas, comes first.
    static std::vector<Node*> InOrder();
    static void DrawAll(DrawList& list);
    /// After the screen changed its size.
    static void FitAll();

    FIELDS(Component, _sortingOrder, _onTop, _design, _match)

protected:
    bool IsCanvas() const override { return true; }
    void Enabled() override { Fit(); }

private:
    void Fit();

    int _sortingOrder = 0;
    bool _onTop = false;
    Vec2 _design;
    float _match = 0;
};

} // namespace engine
