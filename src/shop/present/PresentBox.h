#pragma once

#include "engine/base/Task.h"

/// Opens the box on the presents that the player's data holds: fetch them first.
Task<> ShowPresentBox();
