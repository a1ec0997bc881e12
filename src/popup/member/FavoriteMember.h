#pragma once

#include "engine/base/Task.h"

/// The player's favourite member, and the ways to change him.
namespace FavoriteMember
{

bool Is(int memberId);
/// He is no longer a current member, so that the player has to choose another. Never during the tutorial.
bool IsGone();

/// Asks and tells the server; of him who is the favourite already, it only says so. Whether it was changed.
Task<bool> Change(int memberId);
/// For when he is gone: a change leads to my page.
Task<> ForceChangeFavoriteMember(int memberId);

} // namespace FavoriteMember
