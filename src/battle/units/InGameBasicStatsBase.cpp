/*
 * Holds what cards and enemies share in battle: HP, death, statuses and the values that follow
 * from them. Most buffs are summed from the status list whenever they are asked for, but maxHp is
 * stored and is worked out anew at the turn's end. Statuses come and go through AddStatusEffect
 * and RemoveStatusEffectByIndex, which keep the list, the hooks and the events in step.
 * ProcessTurnEnd runs the queued actions, lets statuses expire and hands over the visual effects
 * gathered on the way.
 */
#include "battle/units/InGameBasicStatsBase.h"

#include "battle/log/QuestInGameActionLogger.h"
#include "battle/skills/DamageUtil.h"
#include "battle/skills/Numbers.h"
#include "core/util/CollectionExtensions.h"

using Condition = StatusCondition;

namespace
{
float Chance(float value)
{
    return std::clamp(value, 0.0f, 1.0f);
}

// A sub size of 0 stands for every attribute but Free, which no such status affects.
bool CountsFor(const StatusEffectBase& effect, AttributeType attribute)
{
    return attribute != AttributeType::Free &&
           (effect.effectSubSizeAsInt == 0 || effect.effectSubSizeAsInt == std::to_underlying(attribute));
}
} // namespace

void InGameBasicStatsBase::SetHp(int value)
{
    const bool wasDead = isDead();
    // LeastHp is the floor, not 0: an enemy whose phase ends at 300 stays at 300 when set to 120.
    // There is no upper bound here, so healing goes through LimitHeal first.
    _hp.Set(std::max(value, LeastHp()));
    // Asking for the earlier state makes OnDead run once for each death, not on every further hit.
    if (hp() < 1 && !wasDead)
    {
        OnDead();
        RemoveAllStatusEffects();
    }
    // Comes last, when the statuses are off. Setting HP above 0 again also clears it, which is how
    // a unit revives.
    _isDead.Set(hp() < 1);
}

int InGameBasicStatsBase::LimitHeal(int amount) const
{
    return std::min(amount, Difference(maxHp, hp()));
}

float InGameBasicStatsBase::hpPercentage() const
{
    // Avoids dividing by zero; a living unit without a maximum counts as full.
    if (maxHp <= 0)
        return isDead() ? 0 : 1;
    return static_cast<float>(hp()) / static_cast<float>(maxHp);
}

// Does not ask isValid, unlike HasStatusEffect, so a Freeze counts for as long as it is in the
// list.
bool InGameBasicStatsBase::isFreeze() const
{
    return CollectionExtensions::Contains(_statusEffects, Condition::Freeze, &StatusEffectBase::condition);
}

bool InGameBasicStatsBase::HasStatusEffect(Condition condition) const
{
    return std::ranges::any_of(_statusEffects,
                               [=](const auto& effect) { return effect->isValid() && effect->condition == condition; });
}

bool InGameBasicStatsBase::HasStatusEffect(int conditionOrCategory) const
{
    // 0 means any valid status. Other numbers are tried as a condition and as a category, so the
    // two enums must not share a number.
    const auto isMeant = [conditionOrCategory](const auto& effect)
    {
        return effect->isValid() && (conditionOrCategory == 0 || effect->condition == Condition(conditionOrCategory) ||
                                     effect->category() == StatusCategory(conditionOrCategory));
    };
    return std::ranges::any_of(_statusEffects, isMeant);
}

bool InGameBasicStatsBase::AddStatusEffect(const std::shared_ptr<StatusEffectBase>& effect)
{
    StatusEventArgs args{*effect};
    onPreAddStatusEffect.Publish(args);
    // A listener can cancel first, and then OnAttach is not called; the status itself can still
    // refuse. It enters the list after both, so listeners to the later event find it there.
    if (args.cancel || !effect->OnAttach(*this))
        return false;
    _statusEffects.push_back(effect);
    onPostAddStatusEffect.Publish(*effect);
    return true;
}

void InGameBasicStatsBase::RemoveStatusEffect(const StatusEffectBase& effect)
{
    // Looks for this very object, not an equal one. It must be held, or the index is past the end
    // and the assert below fails.
    const auto held = std::ranges::find_if(_statusEffects, [&](const auto& one) { return one.get() == &effect; });
    RemoveStatusEffectByIndex(held - _statusEffects.begin());
}

std::shared_ptr<StatusEffectBase> InGameBasicStatsBase::RemoveStatusEffectByIndex(std::size_t index)
{
    assert(index < _statusEffects.size());
    // This copy of the pointer keeps the status alive after the erase, for OnDetach, the event and
    // the caller.
    const auto effect = _statusEffects[index];
    _statusEffects.erase(_statusEffects.begin() + index);
    // The status is out of the list and has dropped its subscriptions before OnDetach runs, so a
    // buff asked for there no longer includes it.
    effect->_subscriptions.clear();
    effect->OnDetach(*this);
    onPostRemoveStatusEffect.Publish(*effect);
    return effect;
}

// Takes off the first conflict and no more; null when there is none.
std::shared_ptr<StatusEffectBase> InGameBasicStatsBase::RemoveConflictEffect(const StatusEffectBase& effect)
{
    for (std::size_t i = 0; i < _statusEffects.size(); i++)
        if (_statusEffects[i]->isValid() && _statusEffects[i]->CheckConflict(effect))
            return RemoveStatusEffectByIndex(i);
    return nullptr;
}

void InGameBasicStatsBase::RemoveAllStatusEffects()
{
    while (!_statusEffects.empty())
        RemoveStatusEffectByIndex(_statusEffects.size() - 1);
}

float InGameBasicStatsBase::TotalBuff(Condition up, Condition down, std::optional<AttributeType> attribute) const
{
    // Sorts the sizes by source: AttackUp 20 from a skill and 10 from an accessory go to the first
    // and third list, and the other two stay empty.
    const auto section = [&](Condition condition, bool ofAccessories)
    {
        std::vector<int> sizes;
        for (const auto& effect : _statusEffects)
            if (effect->condition == condition && (effect->reason == StatusReason::Accessory) == ofAccessories &&
                (!attribute || CountsFor(*effect, *attribute)))
                sizes.push_back(effect->effectSize);
        return sizes;
    };
    return DamageUtil::CalculateTotalBuff(section(up, false), section(down, false), section(up, true),
                                          section(down, true));
}

float InGameBasicStatsBase::GetAttackBuff() const
{
    // The total is a fraction to add to 1, so 0.25 becomes a factor of 1.25.
    return 1 + TotalBuff(Condition::AttackUp, Condition::AttackDown);
}

float InGameBasicStatsBase::GetGuardBuff() const
{
    return 1 + TotalBuff(Condition::GuardUp, Condition::GuardDown);
}

float InGameBasicStatsBase::GetAttributeDamage(AttributeType attribute) const
{
    return 1 + TotalBuff(Condition::AttributeDamageUp, Condition::AttributeDamageDown, attribute);
}

float InGameBasicStatsBase::GetAttributeResistance(AttributeType attribute) const
{
    return 1 + TotalBuff(Condition::AttributeResistanceUp, Condition::AttributeResistanceDown, attribute);
}

float InGameBasicStatsBase::GetDamageCut() const
{
    return 1 + TotalBuff(Condition::PokerFace, Condition::Normal);
}

float InGameBasicStatsBase::GetCriticalDamagePower() const
{
    // A critical hit starts at 1.5 times: a total of 0.2 gives 1.8, and 0.5 would give 2.25 but
    // stops at 2. Debuffs cannot push it below 1.
    return std::clamp((1 + TotalBuff(Condition::CriticalDamageUp, Condition::CriticalDamageDown)) * 1.5f, 1.0f, 2.0f);
}

float InGameBasicStatsBase::GetCriticalOdds(const SkillEffect& effect) const
{
    return Chance(TotalBuff(Condition::CriticalOddsUp, Condition::CriticalOddsDown) + Rate(effect.critical));
}

float InGameBasicStatsBase::GetAccuracy(const SkillEffect& effect) const
{
    // Buffs are added to the effect's own rate, not multiplied, and the sum is cut to between 0
    // and 1.
    return Chance(TotalBuff(Condition::AccuracyUp, Condition::AccuracyDown) + Rate(effect.odds));
}

float InGameBasicStatsBase::GetAvoidance() const
{
    return Chance(TotalBuff(Condition::AvoidanceUp, Condition::AvoidanceDown) + Rate(baseAvoidance));
}

std::vector<VisualEffectQueueData> InGameBasicStatsBase::ProcessTurnEnd()
{
    // The order matters: a status in its last turn still acts before it expires, and maxHp is
    // worked out without those that have gone.
    RunTurnEndEffects();
    RemoveExpiredEffects();
    UpdateTotalStats();
    // Empties the queue as well, so nothing is shown twice.
    return std::exchange(_visualEffectQueue, {});
}

void InGameBasicStatsBase::EnqueueTurnEndEffectAction(const StatusEffectBase& effect, std::function<void()> action)
{
    // The lower number runs first, so healing comes before the other actions of the same turn end.
    _turnEndEffectQueue.push_back({effect.condition == Condition::Healing ? 2 : 3, std::move(action)});
}

void InGameBasicStatsBase::QueueVisualEffect(int visualEffectId, std::shared_ptr<SkillResult> result)
{
    _visualEffectQueue.push_back({visualEffectId, std::move(result)});
}

void InGameBasicStatsBase::RunTurnEndEffects()
{
    const StatusEffects acting = _statusEffects; // one of them may fell the unit, which takes them all off
    onTurnEnd.Publish();
    // Stable, so actions of equal priority keep the order in which they were queued.
    std::ranges::stable_sort(_turnEndEffectQueue, {}, &StatusEffectQueue::priority);
    // The queue is emptied before the first action runs; whatever an action queues waits for the
    // next turn end.
    for (const StatusEffectQueue& queued : std::exchange(_turnEndEffectQueue, {}))
        queued.action();
}

void InGameBasicStatsBase::RemoveExpiredEffects()
{
    StatusEffects expired;
    // Backwards, because a removal shifts the later entries, which have been visited already.
    for (std::size_t i = _statusEffects.size(); i-- > 0;)
    {
        _statusEffects[i]->ProcessTurn();
        if (!_statusEffects[i]->isValid())
            expired.push_back(RemoveStatusEffectByIndex(i));
    }
    if (expired.empty())
        return;
    // Has to come before the list is moved into the result below.
    IN_DEVELOP(QuestInGameActionLogger::Instance().WriteStatusEffectExpired(*this, expired));
    QueueVisualEffect(0, std::make_shared<SkillResult>(
                             SkillResult{.owner = this, .target = this, .removedStatusEffects = std::move(expired)}));
}

void InGameBasicStatsBase::UpdateTotalStats()
{
    // Starts from baseMaxHp each time so that buffs do not pile up: 1000 with a total of 0.25
    // gives 1250 every turn. The current HP is not adjusted here.
    maxHp = Floor((1 + TotalBuff(Condition::MaxHpUp, Condition::MaxHpDown)) * static_cast<float>(baseMaxHp));
}
