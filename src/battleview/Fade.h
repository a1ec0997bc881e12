/*
 * Makes the tween that takes a canvas group's alpha to a given value.
 */
#pragma once

#include "engine/base/Tween.h"
#include "engine/view/ui/CanvasGroup.h"

/// In game time.
inline Tween Fade(CanvasGroup& group, float alpha, double seconds = 0.2)
{
    return Tween::To(group, &CanvasGroup::GetAlpha, &CanvasGroup::SetAlpha, alpha, seconds);
}
