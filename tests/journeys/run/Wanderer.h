#pragma once

#include "Journey.h"

/// Plays at random, as no journey would, until something is found or the steps are done. Its steps are left as a
/// journey. False when it found something.
bool Wander(int seed, int steps, const Journey::Options& options);
