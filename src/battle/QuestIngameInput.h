#pragma once

#include "core/util/YarboEnum.h"

/// Which stage a battle is fought on.
struct BattleInfo
{
    BattleStageType stageType = BattleStageType::Normal;
    int memberId = 0;
    int eventId = 0;        // 0 outside events
    int eventStageType = 0; // a SmrEventStageType or KrsEventStageType, by the event's type
    int battleId = 0;
};

/// All that a battle needs to know from whoever opens it.
struct QuestIngameInput : BattleInfo
{
    int deckNo = 0;
};
