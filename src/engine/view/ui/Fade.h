#pragma once

#include "engine/base/Tween.h"
#include "engine/view/ui/CanvasGroup.h"

namespace engine
{

/// From the alpha that it has: co_await Fade(*_sheet, 1, 0.5).Wait(DestroyToken());
inline Tween Fade(CanvasGroup& group, float alpha, double seconds = 0.2)
{
    return Tween::To(group, &CanvasGroup::GetAlpha, &CanvasGroup::SetAlpha, alpha, seconds);
}

} // namespace engine
