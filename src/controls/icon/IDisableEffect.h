#pragma once

#include "engine/base/Node.h"

/// Marks a component below which cards and accessories do not shine, as popups are.
struct IDisableEffect
{
    static bool IsAbove(const Node& node) { return node.GetInParents<IDisableEffect>() != nullptr; }
};
