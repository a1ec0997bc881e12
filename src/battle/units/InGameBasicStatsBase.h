#pragma once

#include "battle/skills/SkillResult.h"
#include "battle/units/StatusEffectBase.h"

struct StatusEventArgs
{
    const StatusEffectBase& effect;
    bool cancel = false; // set to refuse it
};

/// Something that has happened to a unit at the turn's end and is still to be shown.
struct VisualEffectQueueData
{
    int visualEffectId = 0; // 0: statuses have run out
    std::shared_ptr<SkillResult> result;
};

/// A unit in a battle: a card or an enemy.
class InGameBasicStatsBase
{
public:
    static constexpr int maxSp = 99;

    virtual ~InGameBasicStatsBase() = default;
    InGameBasicStatsBase(const InGameBasicStatsBase&) = delete;
    InGameBasicStatsBase& operator=(const InGameBasicStatsBase&) = delete;

    const int groupId;    // 1: a card, 2: an enemy
    const int groupIndex; // its slot in the deck, or its place among the enemies
    int targetId = 0;     // the cards from 1, then the enemies
    int attackOrder = 0;  // at first its place on its side, from 0; the player may swap those of cards
    int maxHp = 0;        // follows its buffs at the turn's end; HP may stand above it
    int baseMaxHp = 0;
    int baseAttack = 0;
    int baseGuard = 0;
    int baseAvoidance = 0; // percent

    // Where its statuses, and whoever else, take part in what happens to it.
    Event<> onTurnEnd;
    Event<AttackEventArgs&> onAttack;
    Event<AttackEventArgs&> onDamage;
    Event<StatusEventArgs&> onPreAddStatusEffect;
    Event<const StatusEffectBase&> onPostAddStatusEffect;
    Event<const StatusEffectBase&> onPostRemoveStatusEffect;

    bool isCard() const { return groupId == 1; }
    virtual int memberId() const = 0;
    virtual AttributeType attribute() const = 0;
    virtual const ActiveSkills& activeSkills() const = 0;
    virtual const PassiveSkills& passiveSkills() const = 0;

    int hp() const { return _hp.Get(); }
    /// At 0 it falls and loses its statuses; above 0 it is alive again.
    void SetHp(int value);
    /// What is left of a heal that must end at the maximum; negative when the HP stand above that.
    int LimitHeal(int amount) const;
    /// As a fraction of 1.
    float hpPercentage() const;
    virtual int sp() const = 0;
    virtual void SetSp(int value) = 0;
    bool isDead() const { return _isDead.Get(); }
    /// Also by a freeze that a blow has broken in this turn.
    bool isFreeze() const;

    /// These tell of a change when the rules make it, which is before the screen shows the action.
    Observed<int>& hpProperty() { return _hp; }
    Observed<bool>& isDeadProperty() { return _isDead; }

    /// In the order in which they came.
    const StatusEffects& statusEffects() const { return _statusEffects; }
    /// Only valid ones count.
    bool HasStatusEffect(StatusCondition condition) const;
    bool HasStatusEffect(StatusCategory category) const { return HasStatusEffect(std::to_underlying(category)); }
    /// By the number of a condition or a category, as the tables have it; 0: any.
    bool HasStatusEffect(int conditionOrCategory) const;

    /// False when it was refused.
    bool AddStatusEffect(const std::shared_ptr<StatusEffectBase>& effect);
    void RemoveStatusEffect(const StatusEffectBase& effect);
    std::shared_ptr<StatusEffectBase> RemoveStatusEffectByIndex(std::size_t index);
    /// Takes off the status that has to give way to a new one; null when there is none.
    std::shared_ptr<StatusEffectBase> RemoveConflictEffect(const StatusEffectBase& effect);
    void RemoveAllStatusEffects();

    /// Factors from 0 to 2.
    float GetAttackBuff() const;
    float GetGuardBuff() const;
    float GetAttributeDamage(AttributeType attribute) const;
    float GetAttributeResistance(AttributeType attribute) const;
    float GetDamageCut() const; // damage is divided by it
    /// From 1 to 2.
    float GetCriticalDamagePower() const;
    /// Chances from 0 to 1.
    float GetCriticalOdds(const SkillEffect& effect) const;
    float GetAccuracy(const SkillEffect& effect) const;
    float GetAvoidance() const;

    void PrepareAttack(AttackEventArgs& args) const { onAttack.Publish(args); }
    void PrepareDamage(AttackEventArgs& args) const { onDamage.Publish(args); }

    /// Lets its statuses act and count down. Gives what there is to show of that, in order.
    std::vector<VisualEffectQueueData> ProcessTurnEnd();
    /// For its statuses, while it ends the turn.
    void EnqueueTurnEndEffectAction(const StatusEffectBase& effect, std::function<void()> action);
    void QueueVisualEffect(int visualEffectId, std::shared_ptr<SkillResult> result);

protected:
    InGameBasicStatsBase(int groupId, int groupIndex) : groupId(groupId), groupIndex(groupIndex) {}

    /// The HP that it cannot fall below for now.
    virtual int LeastHp() const { return 0; }
    virtual void OnDead() = 0;

private:
    struct StatusEffectQueue
    {
        int priority; // the lower first
        std::function<void()> action;
    };

    /// From -1 to 1. With an attribute, only the statuses for that attribute or for all count.
    float TotalBuff(StatusCondition up, StatusCondition down, std::optional<AttributeType> attribute = {}) const;
    void RunTurnEndEffects();
    void RemoveExpiredEffects();
    void UpdateTotalStats();

    Observed<int> _hp;
    Observed<bool> _isDead;
    StatusEffects _statusEffects;
    std::vector<StatusEffectQueue> _turnEndEffectQueue;
    std::vector<VisualEffectQueueData> _visualEffectQueue;
};
