/*
 * Holds the rules that statuses share: how a condition's number gives its category, when one
 * status has to give way to another, and how a status runs out. Nothing here takes a status off
 * its unit; counting down and invalidating only change the two fields that isValid reads.
 */
#include "battle/units/StatusEffectBase.h"

#include "battle/skills/Numbers.h"
#include "battle/skills/Skill.h"
#include "core/util/CollectionExtensions.h"

// Adding a condition means raising the 32 here and in the header too, since arrays of different
// lengths do not convert.
const std::array<StatusCondition, 32> allStatusConditions = []
{
    using enum StatusCondition;
    return std::array{AttackUp,
                      GuardUp,
                      AvoidanceUp,
                      AccuracyUp,
                      CriticalOddsUp,
                      CriticalDamageUp,
                      AttributeDamageUp,
                      AttributeResistanceUp,
                      MaxHpUp,
                      AttackDown,
                      GuardDown,
                      AvoidanceDown,
                      AccuracyDown,
                      CriticalOddsDown,
                      CriticalDamageDown,
                      AttributeDamageDown,
                      AttributeResistanceDown,
                      MaxHpDown,
                      NoNegativeStatus,
                      NoDebuff,
                      PokerFace,
                      Kind,
                      HighTension,
                      CounterAttack,
                      Healing,
                      Follow,
                      Through,
                      Nervous,
                      Panic,
                      Freeze,
                      Shy,
                      Silence};
}();

StatusCategory CategoryOf(StatusCondition condition)
{
    // Whole division drops the last two digits: 605 / 100 * 100 is 600, a NegativeStatus. Normal
    // gives 0, which lies outside 300 to 600 and becomes Undefined.
    const auto category = StatusCategory(std::to_underlying(condition) / 100 * 100);
    return category >= StatusCategory::Buff && category <= StatusCategory::NegativeStatus ? category
                                                                                          : StatusCategory::Undefined;
}

bool StatusEffectBase::CheckConflict(const StatusEffectBase& other) const
{
    return other.condition == condition &&
           (category() == StatusCategory::SpecialStatus || category() == StatusCategory::NegativeStatus);
}

bool StatusEffectBase::CheckDisabled(const ActiveSkill& skill) const
{
    // The list holds pointers, so this asks for this very object, not for one with the same
    // condition.
    return CollectionExtensions::Contains(skill.disabledBy, this);
}

void StatusEffectBase::ProcessTurn()
{
    duration = Difference(duration, 1);
}

void StatusEffectBase::SetInvalid()
{
    // Both must go, as either one alone keeps a status valid.
    isPermanence = false;
    duration = 0;
}
