#pragma once

#include "battle/phases/BaseInGameState.h"
#include "battle/skills/SkillResult.h"

class CardData;
class EnemyData;

/// The cards act in their order and then the enemies, until a side has fallen or an enemy's phase is over.
class InGameAttackState final : public BaseInGameState
{
public:
    Task<> OnEnter(CancelToken ct) override;

private:
    Task<> ProcessAttack(CancelToken ct);
    Task<> ProcessCard(CardData* card);
    Task<> ProcessEnemy(EnemyData* enemy);
    Task<> WaitForTutorial(Task<> finishing, CancelToken ct);
    bool IsTurnOver(int attackedGroupId);
    SkillResults CheckPanic(InGameBasicStatsBase& owner);

    Task<> PlayVisualEffects(const InGameBasicStatsBase* owner, SkillResults results);
    Task<> PlayCardSkillCutIn(const CardData& card, std::shared_ptr<const ActiveSkill> skill);
};
