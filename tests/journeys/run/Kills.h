#pragma once

#include "Journey.h"

struct KillOptions
{
    int seed = 1;
    int count = 200;
    int jobs = 1;
};

/// Kills the game at random moments of the journey, each time in a copy of its folders, and starts it again. False when
/// it does not get back in, or the player has goods that he never has without the kill.
bool Kill(const std::string& script, const KillOptions& kills, Journey::Options options);
