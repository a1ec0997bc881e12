#pragma once

#include "engine/base/Node.h"

namespace engine
{

/// Says for a node and all below it how clear they are and whether they can be touched.
class CanvasGroup final : public Component
{
public:
    float GetAlpha() const { return _alpha; }
    void SetAlpha(float alpha);

    /// Whether the controls inside hear of touches.
    bool IsInteractable() const { return _interactable; }
    void SetInteractable(bool interactable) { _interactable = interactable; }

    /// Whether what is inside takes touches at all, or lets them through to what lies behind.
    void SetBlocksTouches(bool blocks) { _blocksTouches = blocks; }

    /// Makes it the outermost group for all that is inside.
    void SetIgnoresParents(bool ignores);

    /// What the groups on a node and above it come to.
    struct Sum
    {
        float alpha = 1;
        bool interactable = true;
        bool blocksTouches = true;
    };
    static Sum Over(const Node* node);

    FIELDS(Component, _alpha, _interactable, _blocksTouches, _ignoresParents)

protected:
    bool ComesFirst() const override { return true; }
    void Draw(DrawList& list) override;
    void DrawOver(DrawList& list) override;

private:
    float _alpha = 1;
    bool _interactable = true;
    bool _blocksTouches = true;
    bool _ignoresParents = false;
    float _alphaOutside = 1; // while it is drawn
};

} // namespace engine
