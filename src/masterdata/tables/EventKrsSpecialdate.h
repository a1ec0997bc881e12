/*
 * Adds a message to the shared event stage for special dates; the path takes two keys, the event
 * id first.
 */
#pragma once

#include "masterdata/KeyedMasterDataAccessor.h"
#include "masterdata/tables/BaseBattleStage.h"

struct DTOEventKrsSpecialdate : BaseDTOEventStage
{
    std::string message;
    FIELDS(BaseDTOEventStage, message)
};

class EventKrsSpecialdateMasterAccessor
    : public KeyedMasterDataAccessor<DTOEventKrsSpecialdate, "/event/krs/{0}/specialdate/{1}">
{
};
