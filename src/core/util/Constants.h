#pragma once

#include "engine/base/Record.h"

namespace Constants
{
/// What a reward is; the first number of every reward text.
NAMED_ENUM(RewardType, int, CURRENCY = 1, CARD = 2, RECOVERY = 3, ITEM = 4, MOVIE = 5, ACCESSORY = 6, TICKET = 7,
           MEDAL = 8, EVENTITEM = 9, CAMPAIGNITEM = 10, VOICE = 11)
} // namespace Constants
