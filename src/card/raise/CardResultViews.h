#pragma once

#include "api/userdata/UserCard.h"
#include "engine/base/Node.h"

/// What a card has gained, on the tooltip layer. Each ends when the player has seen all of it.
namespace CardResultViews
{
/// Level, values and skills; then the newest picture, if the level has brought one.
Task<> ShowLevelUp(UserCardModel before, UserCardModel after);
/// The old and the new picture. The card shows the new one from now on.
Task<> ShowNewImage(UserCardModel before, int imageId);
} // namespace CardResultViews
