#pragma once

#include "engine/base/Node.h"
#include "engine/view/asset/AssetSource.h"

/// A small effect under every finger that is put down, over everything else.
class TapEffects : public Component
{
public:
    std::shared_ptr<const Layout> _tabEffectLayout; // ends by itself
    FIELDS(Component, _tabEffectLayout)

protected:
    void Update() override;
};
