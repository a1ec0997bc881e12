#pragma once

#include "Screen.h"
#include "engine/base/Random.h"

/// Chooses among the controls on the screen, mostly one of those that were touched least.
class Curiosity
{
public:
    using Controls = std::vector<std::pair<Node*, Vec2>>;

    /// The errors of a way to what is not built yet. Who taps at random is not stopped by them.
    inline static const std::vector<std::string> deadEnds{"nobody has filled the door", "there is no page for"};

    /// There has to be one.
    const std::pair<Node*, Vec2>& Choose(const Controls& controls, RandomGenerator& chance);

private:
    std::map<std::string, int> _touches;
};
