#pragma once

#include "engine/base/Task.h"

class Battle;

/// Closes a battle that was left open on the server.
struct BattleLoveRetireTask
{
    /// The answer's result code; 0 also when none is open, and nothing is sent.
    static Task<int> DirectExecute();
};

// A battle tells the server of its start and its end by the requests of its kind of stage. When the server does not
// take one, the model says so by `isRefused`, and the page leaves by BattleExit. Both end by Cancelled when the
// player's answer to an error leads to another page.

/// Retires from a battle that was left open first. False when refused. The tutorial's battle sends nothing.
Task<bool> ProcessStartForServer(std::shared_ptr<Battle> battle);

/// The end, the retire or the tutorial's step. Keeps the answer in `lastApiResponse`.
Task<> ProcessEndForServer(std::shared_ptr<Battle> battle);
