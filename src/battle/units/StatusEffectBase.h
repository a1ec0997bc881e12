#pragma once

#include "core/util/YarboEnum.h"
#include "engine/base/Event.h"

class InGameBasicStatsBase;

/// The hundreds are its category, and the number names its icon.
NAMED_ENUM(StatusCondition, int, Normal = 0, AttackUp = 301, GuardUp = 302, AvoidanceUp = 303, AccuracyUp = 304,
           CriticalOddsUp = 305, CriticalDamageUp = 307, AttributeDamageUp = 308, AttributeResistanceUp = 309,
           MaxHpUp = 310, AttackDown = 401, GuardDown = 402, AvoidanceDown = 403, AccuracyDown = 404,
           CriticalOddsDown = 405, CriticalDamageDown = 407, AttributeDamageDown = 408, AttributeResistanceDown = 409,
           MaxHpDown = 410, NoNegativeStatus = 501, NoDebuff = 502, PokerFace = 503, Kind = 504, HighTension = 505,
           CounterAttack = 506, Healing = 507, Follow = 508, Through = 509, Nervous = 601, Panic = 602, Freeze = 603,
           Shy = 604, Silence = 605)

/// All but Normal, by rising number.
extern const std::array<StatusCondition, 32> allStatusConditions;

enum class StatusCategory
{
    Undefined = 0,
    Buff = 300,
    Debuff = 400,
    SpecialStatus = 500,
    NegativeStatus = 600,
};

StatusCategory CategoryOf(StatusCondition condition);

/// What has put a status on its unit.
enum class StatusReason
{
    Unknown = 0,
    ActiveSkill = 2,
    PassiveSkill = 4,
    Accessory = 8,
};

/// What can be said of a status at one moment.
struct StatusEffectData
{
    StatusCondition condition = StatusCondition::Normal;
    StatusReason reason = StatusReason::Unknown;
    bool isPermanence = false;
    int duration = 0;          // turns left; a permanent one counts on below 0
    int effectSize = 0;        // percent
    std::string effectSubSize; // its meaning depends on the condition
    int effectSubSizeAsInt = 0;
    int icon = 0;
    std::string description; // a format: {0} is the size, {1} the text for the sub size
    int visualEffectId = 0;

    StatusCategory category() const { return CategoryOf(condition); }
    /// One that is spent or broken is not, and goes at the turn's end.
    bool isValid() const { return isPermanence || duration > 0; }
};

class ActiveSkill;

/// A status on a unit. Buffs, debuffs, panic, follow and through are just this: the rules ask the unit for them. The
/// others (StatusEffectKinds.h) act by themselves, on the events of their unit.
class StatusEffectBase : public StatusEffectData
{
public:
    virtual ~StatusEffectBase() = default;

    /// False when it cannot take hold on this unit.
    virtual bool OnAttach(InGameBasicStatsBase& target) { return true; }
    virtual void OnDetach(InGameBasicStatsBase& target) {}

    /// Whether this one has to give way to the other. Buffs and debuffs pile up; of the rest there is one each.
    virtual bool CheckConflict(const StatusEffectBase& other) const;

    /// Whether it is this status that keeps its unit from using the skill.
    bool CheckDisabled(const ActiveSkill& skill) const;

    void ProcessTurn();
    void SetInvalid();

protected:
    /// Listens to an event of the unit for as long as the status is on it.
    void Keep(Subscription subscription) { _subscriptions.push_back(std::move(subscription)); }

private:
    friend class InGameBasicStatsBase;
    std::vector<Subscription> _subscriptions;
};
