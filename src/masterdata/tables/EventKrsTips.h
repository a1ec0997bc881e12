/*
 * Binds the shared event tips row to a krs table for each event.
 */
#pragma once

#include "masterdata/KeyedMasterDataAccessor.h"
#include "masterdata/tables/BaseEvent.h"

struct DTOEventKrsTips : BaseDTOEventTips
{
};

class EventKrsTipsMasterAccessor : public KeyedMasterDataAccessor<DTOEventKrsTips, "/event/krs/{0}/tips">
{
};
