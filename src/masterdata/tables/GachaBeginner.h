#pragma once

#include "masterdata/KeyedMasterDataAccessor.h"

/// A way to draw.
struct DTOGachaBeginner : BaseDto
{
    std::string description;
    int times = 0;           // cards drawn at once
    int bundleId = 0;        // odds
    int specialBundleId = 0; // odds of the last card; 0: none
    int isPaid = 0;          // 1: only for currency that was paid for
    int price = 0;
    int numberLimit = 0; // below 1: without limit
    std::string rewards;
    FIELDS(BaseDto, description, times, bundleId, specialBundleId, isPaid, price, numberLimit, rewards)
};

class GachaBeginnerMasterAccessor : public KeyedMasterDataAccessor<DTOGachaBeginner, "/gacha/beginner/{0}">
{
};
