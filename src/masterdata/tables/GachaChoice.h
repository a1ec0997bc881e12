/*
 * Reads the draws of a choice gacha from one table per gacha; the ticket's id comes from the
 * shared ticket gacha base.
 */
#pragma once

#include "masterdata/KeyedMasterDataAccessor.h"
#include "masterdata/tables/BaseTicketGacha.h"

/// A way to draw.
struct DTOGachaChoice : BaseDTOTicketGacha
{
    std::string description;
    int bundleId = 0; // odds
    std::string rewards;
    FIELDS(BaseDTOTicketGacha, description, bundleId, rewards)
};

class GachaChoiceMasterAccessor : public KeyedMasterDataAccessor<DTOGachaChoice, "/gacha/choice/{0}">
{
};
