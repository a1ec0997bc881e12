/*
 * Adds emotion and gauge effects to the shared event stage. The path takes a second key after the
 * event id, so one event has several tables.
 */
#pragma once

#include "masterdata/KeyedMasterDataAccessor.h"
#include "masterdata/tables/BaseBattleStage.h"

/// A stage that raises an emotion.
struct DTOEventKrsQuest : BaseDTOEventStage
{
    int emotionId = 0;
    std::string message;
    int emotionExperience = 0;
    int dateGaugeEffect = 0;
    FIELDS(BaseDTOEventStage, emotionId, message, emotionExperience, dateGaugeEffect)
};

class EventKrsQuestMasterAccessor : public KeyedMasterDataAccessor<DTOEventKrsQuest, "/event/krs/{0}/quest/{1}">
{
};
