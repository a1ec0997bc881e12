#pragma once

#include "masterdata/KeyedMasterDataAccessor.h"

/// For the points that were earned within a term.
struct DTOEventMesRewardLimitedPoint : BaseDto
{
    int termId = 0;
    int eventPoint = 0;
    std::string rewards;
    FIELDS(BaseDto, termId, eventPoint, rewards)
};

class EventMesRewardLimitedPointMasterAccessor
    : public KeyedMasterDataAccessor<DTOEventMesRewardLimitedPoint, "/event/mes/{0}/reward/limited/point">
{
};
