#pragma once

#include "masterdata/KeyedMasterDataAccessor.h"

/// The box gacha: row 1.
struct DTOEventSmrGacha : BaseDto
{
    std::string name;
    std::string shortDescription;
    std::string longDescription;
    int topAnimationType = 0;
    int ticketId = 0; // an item of the event, one for each prize
    FIELDS(BaseDto, name, shortDescription, longDescription, topAnimationType, ticketId)
};

class EventSmrGachaMasterAccessor : public KeyedMasterDataAccessor<DTOEventSmrGacha, "/event/smr/{0}/gacha">
{
};
