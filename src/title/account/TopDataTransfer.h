#pragma once

#include "engine/base/Task.h"

/// Leads through taking a player over from another device. Where this one has a player, a warning comes first.
Task<> ShowTopDataTransfer();
