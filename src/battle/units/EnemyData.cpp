/*
 * Builds an enemy whose HP bar is split into phases, one for each table row, and runs it through
 * them. The phase in force supplies attack, guard, avoidance, attribute and skills, while the
 * maximum HP is the sum over all phases. Active skills are handed out in turn.
 */
#include "battle/units/EnemyData.h"

#include "battle/EnemyDataUtil.h"
#include "battle/QuestInGameUtil.h"
#include "battle/skills/Numbers.h"
#include "battle/skills/SkillFactoryService.h"
#include "masterdata/Master.h"
#include "masterdata/tables/BaseBattleEnemy.h"
#include "masterdata/tables/BattleIngamemember.h"

namespace
{
// The stopper keeps references to both rows, so they must outlive the enemy.
EnemyStopper CreateStopper(int eventId, int enemyId)
{
    const BaseDTOBattleEnemy& row = EnemyDataUtil::FindEnemy(eventId, enemyId);
    EnemyStopper stopper{row, Master<BattleIngamememberMasterAccessor>().Require(row.action)};
    for (const int id : QuestInGameUtil::CreateIntListFromString(row.activeskillId, false))
        stopper.activeSkills.push_back(SkillFactoryService::CreateFromEnemyActiveSkillId(eventId, id));
    for (const int id : QuestInGameUtil::CreateIntListFromString(row.passiveskillId, false))
        stopper.passiveSkills.push_back(SkillFactoryService::CreateFromEnemyPassiveSkillId(id));
    stopper.skillExecuted.resize(stopper.activeSkills.size());
    return stopper;
}
} // namespace

EnemyData::EnemyData(int groupIndex, int eventId, const std::vector<int>& enemyIds)
    : InGameBasicStatsBase(GROUP_ID, groupIndex)
{
    if (enemyIds.empty())
        throw std::runtime_error(fmt::format("enemy {} of the stage names no row", groupIndex + 1));
    for (const int id : enemyIds)
        _stoppers.push_back(CreateStopper(eventId, id));

    // Runs from the last phase to the first, so each ends where the HP of those after it begins.
    // Phases of 100, 200 and 300 HP end at 500, 300 and 0, and the enemy has 600.
    for (EnemyStopper& stopper : _stoppers | std::views::reverse)
    {
        stopper.stopHpValue = baseMaxHp;
        baseMaxHp = Sum(baseMaxHp, stopper.dtoBattleEnemy.enemyHp);
    }
    // Needs the full sum, hence a second loop; the 1 avoids a division by zero.
    for (EnemyStopper& stopper : _stoppers)
        stopper.stopHpPercentage = static_cast<float>(stopper.stopHpValue) / static_cast<float>(std::max(1, baseMaxHp));

    PutInForce(0);
    maxHp = baseMaxHp;
    SetHp(maxHp);
}

int EnemyData::memberId() const
{
    return dtoBattleEnemy().memberId;
}

AttributeType EnemyData::attribute() const
{
    return AttributeType(dtoBattleEnemy().attribute);
}

std::shared_ptr<ActiveSkill> EnemyData::GetNextActiveSkill()
{
    // Callers must ask first: the index is -1 once the enemy has fallen, and a phase may have no
    // skills.
    assert(isNextSkillAvailable());
    EnemyStopper& stopper = _stoppers[_activeStopperIndex];
    const int index = _nextActiveSkillIndex;
    // Three skills go 0, 1, 2 and then 0 again.
    _nextActiveSkillIndex = (index + 1) % static_cast<int>(stopper.activeSkills.size());
    stopper.skillExecuted[index]++;
    return stopper.activeSkills[index];
}

// A new phase starts its round at the first skill. HP is not touched.
void EnemyData::PutInForce(int stopperIndex)
{
    _activeStopperIndex = stopperIndex;
    _nextActiveSkillIndex = 0;
    baseAttack = dtoBattleEnemy().attack;
    baseGuard = dtoBattleEnemy().guard;
    baseAvoidance = dtoBattleEnemy().avoidance;
}
