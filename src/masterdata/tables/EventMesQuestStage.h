/*
 * Adds a unique reward and its rate to the shared event stage. One table holds all stages of a mes
 * event.
 */
#pragma once

#include "masterdata/KeyedMasterDataAccessor.h"
#include "masterdata/tables/BaseBattleStage.h"

struct DTOEventMesQuestStage : BaseDTOEventStage
{
    int uniqueRewardRate = 0;
    std::string uniqueReward;
    FIELDS(BaseDTOEventStage, uniqueRewardRate, uniqueReward)
};

class EventMesQuestStageMasterAccessor
    : public KeyedMasterDataAccessor<DTOEventMesQuestStage, "/event/mes/{0}/quest/stage">
{
};
