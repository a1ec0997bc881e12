#pragma once

#include "engine/base/Task.h"

class Battle;

/// The menu of a battle: the turn, the cards with their statuses, and the way to give up. Ends when it has closed, with
/// true when the player has confirmed that they retire.
Task<bool> ShowQuestInGameMenu(std::shared_ptr<Battle> battle);
