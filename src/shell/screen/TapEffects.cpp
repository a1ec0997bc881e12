/*
 * Creates an effect at the point of each new touch. Each effect is a node of its own, removed when
 * its End is called.
 */
#include "shell/screen/TapEffects.h"

#include "engine/base/ComponentClass.h"
#include "engine/base/Layout.h"
#include "engine/view/ui/Stage.h"
#include "engine/view/ui/Touch.h"

COMPONENT(TapEffects)
COMPONENT(TapEffect, End)

void TapEffects::Update()
{
    for (const Vec2 point : Touch::NewTouches())
    {
        Node& effect = _tabEffectLayout->Instantiate(GetNode());
        effect.SetWorldPosition(point);
        // In portrait the effect shrinks to 720 / 1280 = 0.5625 of its size, the short side of the
        // design over the long one.
        if (!Stage::IsLandscape())
            effect.SetScale(720.f / 1280);
    }
}
