#pragma once

#include "battle/units/InGameBasicStatsBase.h"

struct BaseDTOBattleEnemy;
struct DTOBattleIngamemember;

/// One phase of an enemy: a stretch of its HP bar with its own values, skills and looks.
struct EnemyStopper
{
    const BaseDTOBattleEnemy& dtoBattleEnemy;
    const DTOBattleIngamemember& dtoBattleMember; // voices and costumes
    int stopHpValue = 0;                          // where it ends; 0 for the last
    float stopHpPercentage = 0;                   // the same as a fraction of all the enemy's HP
    ActiveSkills activeSkills;                    // used in turn
    PassiveSkills passiveSkills;
    std::vector<int> skillExecuted; // how often each active skill was used
};

/// When an enemy has something to say.
enum class EnemyHpCondition
{
    MaxHp = 1,
    HP60 = 2,
    HP30 = 3,
};

/// An enemy in a battle. Its HP cannot fall past the end of a phase before the turn's end has moved it to the next.
class EnemyData final : public InGameBasicStatsBase
{
public:
    static constexpr int GROUP_ID = 2;

    /// From the rows of its phases. Throws a std::runtime_error when there is none or the tables are at fault.
    EnemyData(int groupIndex, int eventId, const std::vector<int>& enemyIds);

    std::set<EnemyHpCondition> messageFlags; // what it has said

    const std::vector<EnemyStopper>& stoppers() const { return _stoppers; }
    int activeStopperIndex() const { return _activeStopperIndex; }
    const EnemyStopper& activeStopper() const { return _stoppers[_activeStopperIndex]; }
    /// The last one comes after itself.
    const EnemyStopper& nextStopper() const { return _stoppers[NextStopperIndex()]; }
    bool isLastStopper() const { return _activeStopperIndex == std::ssize(_stoppers) - 1; }
    bool isStopperReached() const { return hp() >= 1 && hp() <= activeStopper().stopHpValue; }
    void SetNextStopper() { PutInForce(NextStopperIndex()); }

    // All of the phase in force.
    const BaseDTOBattleEnemy& dtoBattleEnemy() const { return activeStopper().dtoBattleEnemy; }
    const DTOBattleIngamemember& dtoBattleMember() const { return activeStopper().dtoBattleMember; }
    int memberId() const override;
    AttributeType attribute() const override;
    const ActiveSkills& activeSkills() const override { return activeStopper().activeSkills; }
    const PassiveSkills& passiveSkills() const override { return activeStopper().passiveSkills; }

    /// It never pays for a skill.
    int sp() const override { return maxSp; }
    void SetSp(int) override {}

    /// Not once it has fallen, even when it was revived.
    bool isNextSkillAvailable() const { return _nextActiveSkillIndex >= 0 && !activeSkills().empty(); }
    /// Moves on in its round of skills, and counts this one as used.
    std::shared_ptr<ActiveSkill> GetNextActiveSkill();

private:
    int LeastHp() const override { return activeStopper().stopHpValue; }
    void OnDead() override { _nextActiveSkillIndex = -1; }
    int NextStopperIndex() const { return isLastStopper() ? _activeStopperIndex : _activeStopperIndex + 1; }
    void PutInForce(int stopperIndex);

    std::vector<EnemyStopper> _stoppers;
    int _activeStopperIndex = 0;
    int _nextActiveSkillIndex = 0;
};
