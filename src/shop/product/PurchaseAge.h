#pragma once

#include "engine/base/Task.h"

// What a player may spend goes by his age.

bool HasPurchaseBirthday();

/// Asks for the month of birth and registers it, unless it is known. False when the player leaves.
Task<bool> EnterPurchaseAge();

/// "1か月 5,000円まで"
std::string SpendingLimitText(int age);

/// Before each purchase of a player who has a limit; whether he goes on.
Task<bool> AskAgeAttention();

/// When the server has refused a purchase.
Task<> ShowSpendingLimits();
