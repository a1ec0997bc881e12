#pragma once

#include "battle/BattleScreen.h"
#include "battleview/cutin/CutInView.h"

class QuestEnemy;

/// For both cut-ins of a card's skill.
struct CardSkillCutInData final : ICutInData
{
    explicit CardSkillCutInData(CardSkillCutIn cutIn) : cutIn(std::move(cutIn)) {}

    CardSkillCutIn cutIn;
};

struct EnemySkillCutInData final : ICutInData
{
    EnemySkillCutInData(const EnemyData& enemyData, std::shared_ptr<const ActiveSkill> skill)
        : enemyData(enemyData), skill(std::move(skill))
    {
    }

    const EnemyData& enemyData;
    std::shared_ptr<const ActiveSkill> skill;
};

/// Of an enemy who has not moved to his next phase yet.
struct StopperCutInData final : ICutInData
{
    explicit StopperCutInData(Ptr<QuestEnemy> enemyView) : enemyView(std::move(enemyView)) {}

    Ptr<QuestEnemy> enemyView;
};
