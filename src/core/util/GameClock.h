#pragma once

#include "core/corelib/DateTime.h"

#include <functional>

/// The time by which the game's periods open and close.
struct GameClock
{
    /// Who knows the server's time fills this; until then the device's time counts. Each thread has its own.
    inline static thread_local std::function<DateTime()> source;

    static DateTime Now() { return source ? source() : DateTime::Now(); }
};
