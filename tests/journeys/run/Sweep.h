#pragma once

#include "Journey.h"

struct SweepOptions
{
    bool isShort = false; // each path fails in one of the ways only
    std::string path = "*";
    int jobs = 1;
    std::string notes; // the folder where the journeys have left theirs; without, they are played first
};

/// Plays a journey and leaves there what the sweep has to know of it. False when it fails.
bool PlayAndNote(const std::string& script, const std::string& folder, const Journey::Options& options);

/// For each path that the journeys send, plays the shortest of them again with that request failing once, in each way.
/// False when the game does not get over one of them.
bool Sweep(const std::vector<std::string>& scripts, const SweepOptions& sweep, Journey::Options options);
