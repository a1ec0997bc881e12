#pragma once

#include "masterdata/KeyedMasterDataAccessor.h"
#include "masterdata/tables/BaseTicketGacha.h"

/// A way to draw.
struct DTOGachaPremium : BaseDTOTicketGacha
{
    std::string description;
    int times = 0;           // cards drawn at once
    int bundleId = 0;        // odds
    int specialBundleId = 0; // odds of the last card; 0: none
    std::string rewards;
    FIELDS(BaseDTOTicketGacha, description, times, bundleId, specialBundleId, rewards)
};

class GachaPremiumMasterAccessor : public KeyedMasterDataAccessor<DTOGachaPremium, "/gacha/premium/{0}">
{
};
