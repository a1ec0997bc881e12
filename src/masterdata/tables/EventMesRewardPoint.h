/*
 * Reads an event's point rewards; the row adds no columns to those of the shared event base.
 */
#pragma once

#include "masterdata/KeyedMasterDataAccessor.h"
#include "masterdata/tables/BaseEvent.h"

struct DTOEventMesRewardPoint : BaseDTOEventRewardPoint
{
};

class EventMesRewardPointMasterAccessor
    : public KeyedMasterDataAccessor<DTOEventMesRewardPoint, "/event/mes/{0}/reward/point">
{
};
