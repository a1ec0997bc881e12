#pragma once

#include "masterdata/KeyedMasterDataAccessor.h"

/// For reading every ending of a lane.
struct DTOEventMesRewardEndLaneTotal : BaseDto
{
    int laneId = 0;
    std::string rewards;
    FIELDS(BaseDto, laneId, rewards)
};

class EventMesRewardEndLaneTotalMasterAccessor
    : public KeyedMasterDataAccessor<DTOEventMesRewardEndLaneTotal, "/event/mes/{0}/reward/end/lane/total">
{
};
