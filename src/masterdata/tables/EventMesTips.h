/*
 * Reads an event's tips, with all columns taken from the shared event base.
 */
#pragma once

#include "masterdata/KeyedMasterDataAccessor.h"
#include "masterdata/tables/BaseEvent.h"

struct DTOEventMesTips : BaseDTOEventTips
{
};

class EventMesTipsMasterAccessor : public KeyedMasterDataAccessor<DTOEventMesTips, "/event/mes/{0}/tips">
{
};
