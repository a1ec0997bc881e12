#pragma once

#include "core/util/Door.h"
#include "core/util/YarboEnum.h"

/// The popups that raise a card or explain its skills. Each ends when the player is through with it.
namespace CardRaiseDoors
{
inline Door<Task<>(int cardId, int slot)> accessoryChange{"CardRaiseDoors::accessoryChange"};
} // namespace CardRaiseDoors
