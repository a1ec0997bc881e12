#pragma once

#include "engine/base/Node.h"

/// The popups that raise a card of the player's. Each ends when he is through with it.
namespace CardRaisePopups
{
Task<bool> ShowLevelUp(int cardId);
Task<bool> ShowLevelLimitOpen(int cardId);
Task<bool> ShowRankupEvolution(int cardId);
} // namespace CardRaisePopups
