#pragma once

#include "battle/StageKind.h"
#include "quest/QuestStage.h"

/// A stage of any event as the player stands before it.
class EventStage
{
public:
    /// What a page's context names; QuestStage::Exists tells its scheduler whether the tables have it.
    static BattleInfo InfoOf(int eventId, int battleId, int memberId = 0, int eventStageType = 0);

    EventStage(const BattleInfo& info, bool isCleared);

    std::vector<EnemyWave> GetEnemies() const;
    std::vector<QuestStage::Reward> GetRewards() const;

    /// A flash battle is skipped with special tickets alone.
    bool TakesSkipTickets() const { return kind != StageKind::SmrFlashBattle; }
    int GetSkipTickets() const;
    int GetSpecialTickets() const;
    int GetMaxSkipCount(int stamina) const;
    int GetMaxSpecialCount() const;

    BattleInfo info;
    StageKind kind;
    const BaseDTOEventStage& master;
    bool isCleared;
    int specialTicketLimit; // at one time
};
