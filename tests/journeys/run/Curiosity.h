#pragma once

#include "Screen.h"
#include "engine/base/Random.h"

/// Chooses among the controls on the screen, mostly one of those that were touched least.
class Curiosity
{
public:
    using Controls = std::vector<std::pair<Node*, Vec2>>;

    /// There has to be one.
    const std::pair<Node*, Vec2>& Choose(const Controls& controls, RandomGenerator& chance);

private:
    std::map<std::string, int> _touches;
};
