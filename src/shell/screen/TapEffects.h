#pragma once

#include "engine/base/Node.h"
#include "engine/view/asset/AssetSource.h"

/// A small effect under every finger that is put down, over everything else.
class TapEffects : public Component
{
public:
    std::shared_ptr<const Layout> _tabEffectLayout;
    FIELDS(Component, _tabEffectLayout)

protected:
    void Update() override;
};

/// One of them.
class TapEffect : public Component
{
public:
    void End() { GetNode().Destroy(); }
};
