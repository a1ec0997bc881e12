#pragma once

#include "core/corelib/DateTime.h"

class Control;

/// One clock for game and server. It moves with the frames, however fast they go, and the server is told of it before
/// each request.
struct SharedTime
{
    /// Goes on from the server's time.
    static void Begin(const Control& server);

    static DateTime Now();
    static void Set(DateTime now);
    static void TellServer();
};
