/*
 * Finds the units on which an effect acts. GetTarget answers at once for the owner or the previous
 * targets; otherwise Choose filters the units, orders them, cuts them to the effect's number and
 * lets followers step in. The outcome stays in _lastTargets, so effects must be asked for in the
 * order in which they run. Chance comes from two sources, one for an enemy's pick and one for the
 * rest, and an added or dropped draw shifts what follows from that source.
 */
#include "battle/skills/SkillTargetService.h"

#include "battle/QuestInGameModelManager.h"
#include "battle/QuestInGameRandom.h"
#include "battle/QuestInGameUtil.h"
#include "core/util/CollectionExtensions.h"

namespace
{
using Unit = InGameBasicStatsBase;
using Targets = SkillTargetService::Targets;

// Sides are told by group id relative to the owner, so the same effect works for cards and
// enemies.
bool IsOnWantedSide(const Unit& owner, SkillMainTarget mainTarget, const Unit& unit)
{
    using enum SkillMainTarget;
    switch (mainTarget)
    {
    case Enemies:
        return unit.groupId != owner.groupId;
    case Allies:
        return unit.groupId == owner.groupId;
    case AlliesOtherThanMyself:
        return unit.groupId == owner.groupId && &unit != &owner;
    default:
        return true;
    }
}

/// `values` are the numbers of the effect's sub target value.
bool PassesFilter(const Unit& unit, SkillSubTarget subTarget, const std::vector<int>& values)
{
    // Without a number the limit is 0, so "HP at least" lets every unit with HP of 0 or more pass.
    const int value = values.empty() ? 0 : values.front();
    // Without a number any status of the category will do; with one, that very condition is asked
    // for, whatever its category.
    const auto has = [&](StatusCategory any)
    { return values.empty() ? unit.HasStatusEffect(any) : unit.HasStatusEffect(StatusCondition(value)); };

    using enum SkillSubTarget;
    switch (subTarget)
    {
    case TargetId:
        return CollectionExtensions::Contains(values, unit.targetId);
    case AttributeLove:
        return unit.attribute() == AttributeType::Love;
    case AttributeIntelligent:
        return unit.attribute() == AttributeType::Intelligent;
    case AttributeCasual:
        return unit.attribute() == AttributeType::Casual;
    case AttributeHappy:
        return unit.attribute() == AttributeType::Happy;
    case AttributeMysterious:
        return unit.attribute() == AttributeType::Mysterious;
    case HasNegativeStatuses:
        return has(StatusCategory::NegativeStatus);
    case NoNegativeStatuses:
        return !has(StatusCategory::NegativeStatus);
    case HasPositiveStatuses:
        return has(StatusCategory::SpecialStatus);
    case NoPositiveStatuses:
        return !has(StatusCategory::SpecialStatus);
    case HpGreaterOrEqualThan:
        return unit.hp() >= value;
    case HpLessOrEqualThan:
        return unit.hp() <= value;
    case SpGreaterOrEqualThan:
        return unit.sp() >= value;
    case SpLessOrEqualThan:
        return unit.sp() <= value;
    // Sub targets such as HighestAttack or Random do not filter; they take effect in Order.
    default:
        return true;
    }
}

/// Those who let things pass through are left out, unless nobody else is there.
void DropThrough(Targets& targets)
{
    const auto isThrough = [](const Unit* unit) { return unit->HasStatusEffect(StatusCondition::Through); };
    if (!std::ranges::all_of(targets, isThrough))
        std::erase_if(targets, isThrough);
}

void SortByAttackOrder(Targets& targets)
{
    std::ranges::stable_sort(targets, {}, &Unit::attackOrder);
}
} // namespace

Targets SkillTargetService::GetTarget(Unit& owner, const SkillEffect& effect)
{
    using enum SkillMainTarget;
    switch (effect.mainTarget)
    {
    case Enemies:
    case Allies:
    case AlliesOtherThanMyself:
    case Everyone:
        _lastTargets = Choose(owner, effect);
        break;
    case Myself:
        _lastTargets = {&owner};
        break;
    // The list from the last call stays as it is, even if its units have changed since.
    case PreviousEffectTarget:
        break;
    default:
        LogError("Invalid mainTarget {}", std::to_underlying(effect.mainTarget));
        _lastTargets.clear();
    }
    return _lastTargets;
}

Targets SkillTargetService::Choose(Unit& owner, const SkillEffect& effect)
{
    const auto values = QuestInGameUtil::CreateIntListFromString(effect.subTargetValue, true);
    Targets targets;
    // A resurrection takes the dead and nothing else; other effects take the living.
    for (Unit* unit : _model.units())
        if (IsOnWantedSide(owner, effect.mainTarget, *unit) && unit->isDead() == effect.IsResurrection() &&
            PassesFilter(*unit, effect.subTarget, values))
            targets.push_back(unit);
    // Comes after the filter, so units that pass through are kept when no other unit meets the
    // effect's conditions.
    DropThrough(targets);
    Order(targets, effect.subTarget);

    const bool aimsAtEnemies = effect.mainTarget == SkillMainTarget::Enemies;
    // False sorts before true, which puts the marked enemy first and leaves the others in order.
    // It must come before Limit: with A, B, C, B marked and one target wanted, B is the one kept.
    if (aimsAtEnemies && owner.isCard())
        std::ranges::stable_sort(targets, {}, [this](const Unit* unit) { return unit->targetId != activeTarget; });
    Limit(targets, owner, effect.skillNum);
    if (aimsAtEnemies)
        LetFollowersStepIn(targets, owner);
    return targets;
}

void SkillTargetService::Order(Targets& targets, SkillSubTarget subTarget)
{
    const auto by = [&targets](auto order, auto value) { std::ranges::stable_sort(targets, order, value); };
    using enum SkillSubTarget;
    switch (subTarget)
    {
    case Random:
        return _random.Shuffle(targets);
    case HighestAttack:
        return by(std::greater(), &Unit::baseAttack);
    case LowestAttack:
        return by(std::less(), &Unit::baseAttack);
    case HighestGuard:
        return by(std::greater(), &Unit::baseGuard);
    case LowestGuard:
        return by(std::less(), &Unit::baseGuard);
    case HighestHp:
        return by(std::greater(), &Unit::hp);
    case LowestHp:
        return by(std::less(), &Unit::hp);
    case HighestSp:
        return by(std::greater(), &Unit::sp);
    case LowestSp:
        return by(std::less(), &Unit::sp);
    // The remaining sub targets are filters, or want no order, and keep that of the model's units.
    default:
        return;
    }
}

/// An enemy picks by chance, whatever the order.
void SkillTargetService::Limit(Targets& targets, const Unit& owner, int count)
{
    // A count of 0 or less means no limit. Too few targets also return here and keep the order
    // they came in, without the sort by attack order below.
    if (count <= 0 || std::ssize(targets) < count)
        return;
    // Also drawn when there are exactly as many targets as wanted, though it changes nobody then.
    if (!owner.isCard())
        _enemyChoice.Shuffle(targets);
    // The cut uses the order chosen before; the attack order comes afterwards and merely settles
    // who is hit first.
    targets.resize(count);
    SortByAttackOrder(targets);
}

/// Each follower who is no target yet takes the place of one who is no follower.
void SkillTargetService::LetFollowersStepIn(Targets& targets, const Unit& owner)
{
    const auto follows = [&owner](const Unit* unit)
    { return unit->groupId != owner.groupId && unit->HasStatusEffect(StatusCondition::Follow); };
    // Leaves early so that a battle without followers draws nothing from _random and keeps its
    // order.
    if (std::ranges::none_of(_model.units(), follows))
        return;

    Targets replaceable = targets;
    std::erase_if(replaceable, follows);
    // Taken from all units rather than from the candidates, so a follower steps in even if the sub
    // target had ruled it out.
    Targets followers = _model.units();
    std::erase_if(followers,
                  [&](Unit* unit) { return !follows(unit) || CollectionExtensions::Contains(targets, unit); });
    _random.Shuffle(replaceable);
    _random.Shuffle(followers);
    // The number of targets stays the same. With targets A and B and one follower F, chance
    // decides whether F replaces A or B.
    for (std::size_t i = 0; i < std::min(replaceable.size(), followers.size()); i++)
        std::ranges::replace(targets, replaceable[i], followers[i]);
    SortByAttackOrder(targets);
}
