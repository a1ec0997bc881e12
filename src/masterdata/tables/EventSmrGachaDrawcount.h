/*
 * Reads the draw counts of an event's gacha, each a number of times with the text that describes
 * it.
 */
#pragma once

#include "masterdata/KeyedMasterDataAccessor.h"

struct DTOEventSmrGachaDrawcount : BaseDto
{
    std::string description;
    int times = 0;
    FIELDS(BaseDto, description, times)
};

class EventSmrGachaDrawcountMasterAccessor
    : public KeyedMasterDataAccessor<DTOEventSmrGachaDrawcount, "/event/smr/{0}/gacha/drawcount">
{
};
