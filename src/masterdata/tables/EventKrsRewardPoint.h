/*
 * Adds a repeat flag to the shared event point reward. The path needs a second key besides the
 * event id.
 */
#pragma once

#include "masterdata/KeyedMasterDataAccessor.h"
#include "masterdata/tables/BaseEvent.h"

struct DTOEventKrsRewardPoint : BaseDTOEventRewardPoint
{
    int isRepeatable = 0; // 1: given again and again
    FIELDS(BaseDTOEventRewardPoint, isRepeatable)
};

class EventKrsRewardPointMasterAccessor
    : public KeyedMasterDataAccessor<DTOEventKrsRewardPoint, "/event/krs/{0}/reward/point/{1}">
{
};
