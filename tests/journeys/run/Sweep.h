#pragma once

#include "Journey.h"

struct SweepOptions
{
    bool isShort = false; // each path fails in one of the ways only
    std::string path = "*";
    int jobs = 1;
};

/// For each path that the journeys send, plays the shortest of them again with that request failing once, in each way.
/// False when the game does not get over one of them.
bool Sweep(const std::vector<std::string>& scripts, const SweepOptions& sweep, Journey::Options options);
