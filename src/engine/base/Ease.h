#pragma once

#include "engine/base/Record.h"

namespace engine
{

/// How a movement spends its time. The default is quick at first and then slows down.
NAMED_ENUM(Ease, int, Default, Linear, InSine, OutSine, InOutSine, InQuad, OutQuad, InCubic, OutCubic, InOutCubic,
           InQuint, OutQuint, InExpo, OutExpo, InBack, OutBack, Hold)

/// From 0 at the start to 1 at the end; the "back" ones go beyond in between, and Hold stays at 0 until the end.
double Eased(Ease ease, double time);

} // namespace engine
