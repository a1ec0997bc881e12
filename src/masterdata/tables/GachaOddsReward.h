#pragma once

#include "masterdata/KeyedMasterDataAccessor.h"

/// A reward takes its share of its rarity's rate.
struct DTOGachaOddsReward : BaseDto
{
    int groupId = 0; // of a selection gacha
    int rarity = 0;
    std::string rewards;
    float pickupMultiplier = 0;
    int isPickup = 0;
    int ascOrder = 0;
    FIELDS(BaseDto, groupId, rarity, rewards, pickupMultiplier, isPickup, ascOrder)
};

class GachaOddsRewardMasterAccessor : public KeyedMasterDataAccessor<DTOGachaOddsReward, "/gacha/odds/reward/{0}">
{
};
