#pragma once

#include "battle/skills/SkillEffect.h"

class InGameBasicStatsBase;
class StatusEffectBase;

enum class SkillExecuteType
{
    ActiveSkill = 0,
    PassiveSkill = 1,
    Accessory = 2,
};

/// What active and passive skills have in common.
class ICommonSkill
{
public:
    virtual ~ICommonSkill() = default;

    int id = 0;
    std::string name;
    std::string description;
    SkillExecuteType executeType = SkillExecuteType::ActiveSkill;
    int sp = 0; // what one use costs

    virtual AttributeType attribute() const = 0;
    virtual bool isDisabled() const = 0;
    virtual const SkillEffects& effects() const = 0;

    /// How often an effect runs in one use; effects count from 1.
    virtual int GetRepeatCount(int effectNo) const { return 1; }
};

enum class SkillTemplateId
{
    Normal = 1,
    ExecuteEffect1Twice = 12,
    ExecuteEffect1Triple = 13,
    ExecuteEffect2Twice = 22,
    ExecuteEffect2Triple = 23,
    ExecuteEffect3Twice = 32,
    ExecuteEffect3Triple = 33,
    ExecuteTwice = 42,
    ExecuteTriple = 43,
    IgnoreDebuff = 50, // these two change nothing
    IgnoreTargetBuff = 51,
};

/// When a skill takes its second branch.
enum class SkillTrigger
{
    None = 0,
    Turn = 1,             // from that turn on
    NegativeStatuses = 2, // its owner has a status of that condition or category
    Hp = 3,               // at or below that percentage
    Member = 4,           // that member is on its owner's side
};

struct BranchSkillData
{
    AttributeType attribute = AttributeType::Free;
    int skillRank = 0; // which cut-in a card shows: 1 its picture, 2 one of its movies, 3 `skillMovie`
    int skillMovie = 0;
    SkillTemplateId templateId = SkillTemplateId::Normal;
    SkillEffects effects;
};

/// A skill that a unit uses as its action. What it does is read from the branch that it took last.
class ActiveSkill final : public ICommonSkill
{
public:
    int voice = 0; // of an enemy's skill
    bool isNormalAttack = false;
    std::vector<const StatusEffectBase*> disabledBy; // they enter and remove themselves
    SkillTrigger branchTrigger = SkillTrigger::None;
    int branchValue = 0;
    std::vector<BranchSkillData> branchData; // two with a trigger, otherwise one

    AttributeType attribute() const override { return Branch().attribute; }
    bool isDisabled() const override { return !disabledBy.empty(); }
    const SkillEffects& effects() const override { return Branch().effects; }
    int skillRank() const { return Branch().skillRank; }
    int skillMovie() const { return Branch().skillMovie; }

    /// Before each use; the second one where its trigger holds.
    void TakeBranch(bool isTriggered) { _branchDataIndex = isTriggered; }
    int GetRepeatCount(int effectNo) const override;

private:
    const BranchSkillData& Branch() const { return branchData[_branchDataIndex]; }

    std::size_t _branchDataIndex = 0;
};

/// What sets a passive skill off; the number is its `conditionValue`.
enum class PassiveSkillTrigger
{
    TurnPassed = 1,       // every turn after that one
    TurnSpan = 2,         // with that many turns between
    NegativeStatuses = 3, // a status comes while its owner has one of that condition
    Hp = 4,               // its owner's HP change, to that percentage or less
    Member = 5,           // the battle begins with that member on its side
    ActiveSkill = 6,      // its owner has used that skill; 0: any but the normal attack
    NormalAttack = 7,
    SpGraterThanOrEqual = 8,
    SpLessThanOrEqual = 9, // in the first turn only
};

/// In the order in which one card's passive skills run.
enum class PassiveSkillEffectCategory
{
    Attack = 0,
    Heal = 1,
    Others = 2,
};

class PassiveSkill final : public ICommonSkill
{
public:
    SkillEffects effectList;
    PassiveSkillTrigger startCondition{};
    int conditionValue = 0;
    int skillCount = 0; // uses left
    bool isUnlimited = false;
    std::int64_t nextTriggerTurn = 0; // of a TurnSpan skill

    AttributeType attribute() const override { return AttributeType::Free; }
    bool isDisabled() const override { return !isUnlimited && skillCount <= 0; }
    const SkillEffects& effects() const override { return effectList; }

    /// Of its first effect.
    PassiveSkillEffectCategory GetSkillEffectCategory() const;
    void UpdateNextTriggerTurn(int currentTurn) { nextTriggerTurn = std::int64_t(currentTurn) + conditionValue + 1; }
};

using ActiveSkills = std::vector<std::shared_ptr<ActiveSkill>>;
using PassiveSkills = std::vector<std::shared_ptr<PassiveSkill>>;
