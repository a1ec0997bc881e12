/*
 * Reads the rate of each rarity, from one table for each bundle of odds.
 */
#pragma once

#include "masterdata/KeyedMasterDataAccessor.h"

struct DTOGachaOddsRarity : BaseDto
{
    int rarity = 0;
    float rate = 0; // percent
    FIELDS(BaseDto, rarity, rate)
};

class GachaOddsRarityMasterAccessor : public KeyedMasterDataAccessor<DTOGachaOddsRarity, "/gacha/odds/rarity/{0}">
{
};
