#pragma once

#include "core/util/YarboEnum.h"

namespace engine
{
class SafeArea;
}

/// Keeps a page or view away from the edges that its type names.
void SetScreenPadding(SafeArea& area, SceneSafeAreaType type);
