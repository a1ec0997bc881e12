#pragma once

#include "api/userdata/UserLoginBonus.h"
#include "engine/base/Task.h"

/// The bonuses that are still to be shown, by their priority; last come those that the table lacks.
Rows<UserLoginBonusModel> LoginBonusesInOrder();

/// Lifts the transition, shows them one after the other, and covers the screen again.
Task<> LoginbounsTask();
