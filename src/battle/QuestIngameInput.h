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

/// The stage that a page's context names, whether or not it can be one of an event.
BattleInfo StageOf(const auto& context)
{
    BattleInfo stage{.stageType = context.stageType, .memberId = context.memberId, .battleId = context.battleId};
    if constexpr (requires { context.eventStageType; })
    {
        stage.eventId = context.eventId;
        stage.eventStageType = context.eventStageType;
    }
    return stage;
}

/// All that a battle needs to know from whoever opens it.
struct QuestIngameInput : BattleInfo
{
    int deckNo = 0;
};
