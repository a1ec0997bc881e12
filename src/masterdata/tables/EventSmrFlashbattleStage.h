/*
 * Adds a rare drop rate to the shared event stage; the path takes a second key besides the event's
 * id.
 */
#pragma once

#include "masterdata/KeyedMasterDataAccessor.h"
#include "masterdata/tables/BaseBattleStage.h"

struct DTOEventSmrFlashbattleStage : BaseDTOEventStage
{
    int rareDropRate = 0;
    FIELDS(BaseDTOEventStage, rareDropRate)
};

class EventSmrFlashbattleStageMasterAccessor
    : public KeyedMasterDataAccessor<DTOEventSmrFlashbattleStage, "/event/smr/{0}/flashbattle/stage/{1}">
{
};
