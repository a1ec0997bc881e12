/*
 * Reads an event's tips, with all columns taken from the shared event base.
 */
#pragma once

#include "masterdata/KeyedMasterDataAccessor.h"
#include "masterdata/tables/BaseEvent.h"

struct DTOEventSmrTips : BaseDTOEventTips
{
};

class EventSmrTipsMasterAccessor : public KeyedMasterDataAccessor<DTOEventSmrTips, "/event/smr/{0}/tips">
{
};
