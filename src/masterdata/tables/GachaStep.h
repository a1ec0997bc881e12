#pragma once

#include "masterdata/KeyedMasterDataAccessor.h"
#include "masterdata/tables/BaseTicketGacha.h"

/// A way to draw.
struct DTOGachaStep : BaseDTOTicketGacha
{
    std::string description;
    int times = 0;           // cards drawn at once
    int bundleId = 0;        // odds
    int specialBundleId = 0; // odds of the last card; 0: none
    int isPaid = 0;          // 1: only for currency that was paid for
    int price = 0;
    int isDaily = 0;     // 1: counted anew each day
    int numberLimit = 0; // below 1: without limit
    int step = 0;
    std::string bg;
    std::string rewards;
    FIELDS(BaseDTOTicketGacha, description, times, bundleId, specialBundleId, isPaid, price, isDaily, numberLimit, step,
           bg, rewards)
};

class GachaStepMasterAccessor : public KeyedMasterDataAccessor<DTOGachaStep, "/gacha/step/{0}">
{
};
