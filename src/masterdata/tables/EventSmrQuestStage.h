/*
 * Extends the shared event stage with a lane, a place in it, extra rewards and an effect on the
 * story gauge. The stages of all lanes share one table per event, so laneId tells them apart.
 */
#pragma once

#include "masterdata/KeyedMasterDataAccessor.h"
#include "masterdata/tables/BaseBattleStage.h"

struct DTOEventSmrQuestStage : BaseDTOEventStage
{
    int laneId = 0;
    int level = 0; // its place in the lane
    int flashRate = 0;
    std::string memoryRankLotReward;
    std::string specialSkipTicketReward;
    int storyGaugeEffect = 0;
    std::string pickUpIconId; // empty: an ordinary stage
    FIELDS(BaseDTOEventStage, laneId, level, flashRate, memoryRankLotReward, specialSkipTicketReward, storyGaugeEffect,
           pickUpIconId)
};

class EventSmrQuestStageMasterAccessor
    : public KeyedMasterDataAccessor<DTOEventSmrQuestStage, "/event/smr/{0}/quest/stage">
{
};
