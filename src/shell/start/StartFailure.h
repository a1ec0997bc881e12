#pragma once

#include "engine/base/Task.h"

/// A failure before the first page, when no popup could tell of it: it ends the game.
struct StartFailure
{
    static void Watch(Task<> step);

    /// Empty while there was none.
    inline static std::string text;
};
