#pragma once

#include "engine/base/Node.h"

/// Beside a FadeImage: shows the layer that takes the tap once the fade has ended.
class TapScreenController final : public Component
{
public:
    bool IsInteractable() const { return _tapScreenRoot->IsActiveInTree(); }
    void Reset() { _tapScreenRoot->SetActive(false); }

    FIELDS(Component, _tapScreenRoot)

protected:
    void Created() override;
    void Enabled() override { Reset(); }

private:
    Ptr<Node> _tapScreenRoot;
};
