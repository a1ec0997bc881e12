#pragma once

#include "core/util/YarboEnum.h"

#include <memory>

/// What an effect does. Those that put a status on their target have the number of its StatusCondition.
NAMED_ENUM(SkillEffectType, int, NoEffects = 0, PercentageAttack = 101, ConstantAttack = 102, LowHpBasedAttack = 103,
           HighHpBasedAttack = 104, StatusAttack = 105, MaxHpBasedAttack = 106, HpBasedAttack = 107,
           HighCriticalDamageAttack = 108, HpSuckAttack = 109, GuardBasedAttack = 110, WeakAttributeAttack = 111,
           IgnoreResistanceAttack = 112, PercentageHeal = 201, ConstantHeal = 202, Resurrection = 203,
           RemoveNegativeStatus = 204, AttackUp = 301, GuardUp = 302, AvoidanceUp = 303, AccuracyUp = 304,
           CriticalOddsUp = 305, RemoveDebuff = 306, CriticalDamageUp = 307, AttributeDamageUp = 308,
           AttributeResistanceUp = 309, MaxHpUp = 310, RecoverSp = 311, AttackDown = 401, GuardDown = 402,
           AvoidanceDown = 403, AccuracyDown = 404, CriticalOddsDown = 405, RemoveBuff = 406, CriticalDamageDown = 407,
           AttributeDamageDown = 408, AttributeResistanceDown = 409, MaxHpDown = 410, RemoveSpecialStatus = 411,
           ReduceSp = 412, NoNegativeStatus = 501, NoDebuff = 502, PokerFace = 503, Kind = 504, HighTension = 505,
           CounterAttack = 506, Healing = 507, Follow = 508, Through = 509, Nervous = 601, Panic = 602, Freeze = 603,
           Shy = 604, Silence = 605, Branch = 9901)

enum class SkillMainTarget
{
    None = 0,
    Enemies = 1, // the other side, as the skill's owner sees it
    Allies = 2,
    Myself = 3,
    AlliesOtherThanMyself = 4,
    Everyone = 5,
    PreviousEffectTarget = 6,
};

/// How those of the main target are filtered or ordered.
enum class SkillSubTarget
{
    None = 0,
    TargetId = 1,
    Everyone = 10,
    AttributeLove = 11,
    AttributeIntelligent = 12,
    AttributeCasual = 13,
    AttributeHappy = 14,
    AttributeMysterious = 15,
    Random = 20,
    HighestAttack = 30,
    LowestAttack = 31,
    HighestGuard = 40,
    LowestGuard = 41,
    LowestHp = 50,
    HighestHp = 51,
    LowestSp = 52,
    HighestSp = 53,
    HasNegativeStatuses = 60,
    NoNegativeStatuses = 61,
    HasPositiveStatuses = 70,
    NoPositiveStatuses = 71,
    HpGreaterOrEqualThan = 80,
    HpLessOrEqualThan = 81,
    SpGreaterOrEqualThan = 82,
    SpLessOrEqualThan = 83,
};

/// One of the things that a skill does.
struct SkillEffect
{
    SkillEffectType skillType = SkillEffectType::NoEffects;
    AttributeType attribute = AttributeType::Free;
    SkillMainTarget mainTarget = SkillMainTarget::None;
    SkillSubTarget subTarget = SkillSubTarget::None;
    std::string subTargetValue; // numbers separated by "|"
    int skillNum = 0;           // how many targets; 0: all
    int effectSize = 0;         // as a rule in percent
    std::string effectSubSize;  // its meaning depends on the type
    int odds = 0;               // to land, in percent; 0: always, whatever the buffs
    int duration = 0;           // turns of a status; 0: for good
    int critical = 0;           // percent
    int visualEffectId = 0;

    bool IsResurrection() const { return skillType == SkillEffectType::Resurrection; }
};

using SkillEffects = std::vector<std::shared_ptr<const SkillEffect>>;

/// What a status shows after the blow that it has met.
struct VisualEffectAction
{
    SkillEffectType skillType = SkillEffectType::NoEffects;
    int visualEffectId = 0;
    bool useEffectSe = false;
};
