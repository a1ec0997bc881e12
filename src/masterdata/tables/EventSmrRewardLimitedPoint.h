#pragma once

#include "masterdata/KeyedMasterDataAccessor.h"

/// For the points that were earned within a term.
struct DTOEventSmrRewardLimitedPoint : BaseDto
{
    int termId = 0;
    int eventPoint = 0;
    std::string rewards;
    FIELDS(BaseDto, termId, eventPoint, rewards)
};

class EventSmrRewardLimitedPointMasterAccessor
    : public KeyedMasterDataAccessor<DTOEventSmrRewardLimitedPoint, "/event/smr/{0}/reward/limited/point">
{
};
