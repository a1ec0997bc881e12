/*
 * Reads the tabs of an event's ranking, each with a name, an offset and a limit.
 */
#pragma once

#include "masterdata/KeyedMasterDataAccessor.h"

struct DTOEventSmrRanking : BaseDto
{
    int offset = 0;
    int limit = 0;
    std::string tabname;
    FIELDS(BaseDto, offset, limit, tabname)
};

class EventSmrRankingMasterAccessor : public KeyedMasterDataAccessor<DTOEventSmrRanking, "/event/smr/{0}/ranking">
{
};
