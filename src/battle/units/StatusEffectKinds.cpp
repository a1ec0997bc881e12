/*
 * Builds the status for a condition and gives those that act by themselves their behaviour.
 * CreateStatusEffect lets CreateEmpty choose the class and then fills in the shared data, so a
 * status is complete before it is attached to a unit. On attaching, a kind either subscribes to
 * events of its unit or marks skills as disabled. Handlers of blows change the one AttackEventArgs
 * in turn, each working on what the one before has left. Handlers of the turn's end only queue an
 * action, which the unit runs afterwards.
 */
#include "battle/units/StatusEffectKinds.h"

#include "battle/QuestInGameRandom.h"
#include "battle/QuestInGameUtil.h"
#include "battle/log/QuestInGameActionLogger.h"
#include "battle/skills/DamageUtil.h"
#include "battle/skills/Numbers.h"
#include "battle/skills/SkillFactoryService.h"
#include "battle/units/InGameBasicStatsBase.h"
#include "core/util/CollectionExtensions.h"
#include "masterdata/Master.h"
#include "masterdata/tables/BattleIcon.h"

namespace
{
using Unit = InGameBasicStatsBase;

/// Keeps new statuses off its unit: those that its sub size lists, or else a whole category.
class RejectStatusEffect final : public StatusEffectBase
{
public:
    explicit RejectStatusEffect(StatusCategory targetCategory) : _targetCategory(targetCategory) {}

    bool OnAttach(Unit& target) override
    {
        // With |= a refusal that another listener has already made stays in force, whatever this
        // one decides.
        Keep(target.onPreAddStatusEffect.Subscribe([this](StatusEventArgs& args)
                                                   { args.cancel |= Refuses(args.effect.condition); }));
        return true;
    }

    bool CheckConflict(const StatusEffectBase& other) const override
    {
        // Two with different lists can stand side by side, say one against 601 and one against
        // 603. Only the same condition with the same sub size text makes way.
        return other.condition == condition && other.effectSubSize == effectSubSize;
    }

private:
    bool Refuses(StatusCondition coming) const
    {
        // For the category 600, an empty list or one that holds 0 or 600 refuses 601 to 605. A
        // list of just 603 refuses Freeze and lets the other four through.
        const auto listed = QuestInGameUtil::CreateIntListFromString(effectSubSize, true);
        if (listed.empty() || CollectionExtensions::Contains(listed, 0) ||
            CollectionExtensions::Contains(listed, std::to_underlying(_targetCategory)))
            return CategoryOf(coming) == _targetCategory;
        return CollectionExtensions::Contains(listed, std::to_underlying(coming));
    }

    StatusCategory _targetCategory;
};

/// Meets every blow that lands on its unit. Several do so in the order in which they came.
class OnDamageStatusEffect : public StatusEffectBase
{
public:
    bool OnAttach(Unit& target) override
    {
        // The handler calls the virtual OnDamage, so this one subscription serves each derived
        // kind.
        Keep(target.onDamage.Subscribe([this](AttackEventArgs& blow) { OnDamage(blow); }));
        return true;
    }

protected:
    virtual void OnDamage(AttackEventArgs& blow) = 0;
};

/// Only shows itself: what it takes off the damage is the unit's GetDamageCut.
class PokerFaceStatusEffect final : public OnDamageStatusEffect
{
    void OnDamage(AttackEventArgs& blow) override
    {
        // There is one postAction for a blow, so a status that sets it later replaces this one.
        blow.postAction = {SkillEffectType::PokerFace, visualEffectId, true};
    }
};

/// One blow that would fell its unit leaves it 1 HP.
class KindStatusEffect final : public OnDamageStatusEffect
{
    void OnDamage(AttackEventArgs& blow) override
    {
        // Damage is a negative change. With 30 HP, a blow of -50 would leave -20, so it is cut to
        // 1 - 30 = -29 and 1 HP remains. A blow of -29 already leaves 1 and does not use the
        // status up. A spent one stays on the unit until the turn's end, so isValid has to be
        // asked, or it would save the unit again.
        const int hp = blow.command.target->hp();
        if (!isValid() || Sum(hp, blow.hpChanges) >= 1)
            return;
        blow.hpChanges = 1 - hp;
        blow.postAction = {SkillEffectType::Kind, visualEffectId, false};
        SetInvalid();
    }
};

/// Its unit deals and takes half as much again.
class HighTensionStatusEffect final : public OnDamageStatusEffect
{
    bool OnAttach(Unit& target) override
    {
        // This covers the blows its unit deals; the base class adds the subscription for those it
        // takes. Both end up in the same OnDamage, which turns -100 into -150.
        Keep(target.onAttack.Subscribe([this](AttackEventArgs& blow) { OnDamage(blow); }));
        return OnDamageStatusEffect::OnAttach(target);
    }

    void OnDamage(AttackEventArgs& blow) override { blow.hpChanges = Floor(static_cast<float>(blow.hpChanges) * 1.5f); }
};

class CounterAttackStatusEffect final : public OnDamageStatusEffect
{
    void OnDamage(AttackEventArgs& blow) override
    {
        const SkillCommand& attack = blow.command;
        // The roles are swapped: the struck unit is passed first and the striker second. The
        // counter is only added to the blow's list here, not carried out.
        blow.counters.push_back(
            attack.Counter(*attack.target, *attack.owner, SkillFactoryService::CreateCounterAttack(effectSize)));
    }
};

/// A blow breaks it with the odds of its sub size, and always without one. Its unit still stays frozen for the turn.
class FreezeStatusEffect final : public OnDamageStatusEffect
{
public:
    explicit FreezeStatusEffect(QuestInGameRandom& random) : _random(random) {}

private:
    void OnDamage(AttackEventArgs&) override
    {
        // With a sub size of 0 the left side decides and no lot is drawn. With 30, a blow breaks
        // the freeze in about 30 of 100 cases.
        if (effectSubSizeAsInt == 0 || _random.Lot100(effectSubSizeAsInt))
            SetInvalid();
    }

    QuestInGameRandom& _random;
};

/// Changes its unit's HP at each turn's end, by a share of the maximum.
class TurnEndStatusEffect : public StatusEffectBase
{
public:
    bool OnAttach(Unit& target) override
    {
        // The event only puts the action in the unit's queue, which lets the unit order the
        // actions of all its statuses by priority before any HP change. The action holds bare
        // references to this status and its unit, so it must not outlive them.
        const auto enqueue = [this, &target]
        { target.EnqueueTurnEndEffectAction(*this, [this, &target] { Execute(target); }); };
        Keep(target.onTurnEnd.Subscribe(enqueue));
        return true;
    }

protected:
    virtual int HpChanges(const Unit& unit, int share) const = 0;

private:
    void Execute(Unit& unit)
    {
        // The condition's number is taken over as the effect type, so both enums have to use the
        // same numbers for the conditions handled here, 507 and 601.
        const SkillEffect effect{.skillType = SkillEffectType(condition), .visualEffectId = visualEffectId};
        // The change has to be worked out before SetHp, because a heal depends on the HP of this
        // moment. With a maximum of 1000 and a size of 10 the share is 100, but a unit at 950 HP
        // is healed by only 50.
        const auto result = std::make_shared<SkillResult>(
            SkillResult{.executor = SkillExecutor::StatusEffect,
                        .owner = &unit,
                        .target = &unit,
                        .skillEffect = std::make_shared<SkillEffect>(effect),
                        .result = true,
                        .hpChanges = HpChanges(unit, DamageUtil::GetPercentage(unit.maxHp, effectSize))});
        unit.SetHp(Sum(unit.hp(), result->hpChanges));
        unit.QueueVisualEffect(visualEffectId, result);
        IN_DEVELOP(QuestInGameActionLogger::Instance().WriteAction(unit, *this, result));
    }
};

class HealingStatusEffect final : public TurnEndStatusEffect
{
    int HpChanges(const Unit& unit, int share) const override { return unit.LimitHeal(share); }
};

class NervousStatusEffect final : public TurnEndStatusEffect
{
    int HpChanges(const Unit&, int share) const override { return -share; }
};

/// Keeps its unit from using skills. Those that an enemy gets in a later phase are free.
class DisablingStatusEffect : public StatusEffectBase
{
public:
    void OnDetach(Unit&) override
    {
        // The skills hold bare pointers to this status, which must be gone before it is destroyed,
        // or the skills would stay disabled by something that no longer exists. The exchange
        // empties the list first, so a second call finds nothing to do.
        for (const auto& skill : std::exchange(_disabledSkills, {}))
            std::erase(skill->disabledBy, this);
    }

protected:
    // Notes the link on both sides: the skill learns what disables it, and this status remembers
    // where OnDetach has to erase itself.
    void Disable(const std::shared_ptr<ActiveSkill>& skill)
    {
        skill->disabledBy.push_back(this);
        _disabledSkills.push_back(skill);
    }

private:
    ActiveSkills _disabledSkills;
};

/// One skill by chance, never the first.
class ShyStatusEffect final : public DisablingStatusEffect
{
public:
    explicit ShyStatusEffect(QuestInGameRandom& random) : _random(random) {}

private:
    bool OnAttach(Unit& target) override
    {
        ActiveSkills candidates;
        // The first skill is dropped by its place, whatever it is, and normal attacks are passed
        // over after it. A unit with one skill or none gives no candidates.
        for (const auto& skill : target.activeSkills() | std::views::drop(1))
            if (!skill->isNormalAttack)
                candidates.push_back(skill);
        // Returning false tells the unit that the status cannot take hold; the random pick below
        // also needs at least one candidate.
        if (candidates.empty())
            return false;
        Disable(_random.GetRandom(candidates));
        return true;
    }

    QuestInGameRandom& _random;
};

/// All but the normal attack; it takes the place of shyness.
class SilenceStatusEffect final : public DisablingStatusEffect
{
    bool OnAttach(Unit& target) override
    {
        for (const auto& skill : target.activeSkills())
        {
            if (skill->isNormalAttack)
                continue;
            // The elements are pointers, and the projection reads the condition through them.
            // Removing the shy status makes its OnDetach erase it from this same list, so the
            // iterator must not be used after that, and Disable adds to the list only once this is
            // done.
            const auto shy = std::ranges::find(skill->disabledBy, StatusCondition::Shy, &StatusEffectBase::condition);
            if (shy != skill->disabledBy.end())
                target.RemoveStatusEffect(**shy);
            Disable(skill);
        }
        return true;
    }
};

// Gives an object with its behaviour but without data: even its condition is still Normal until
// the caller fills it in. Freeze and Shy keep a reference to the random source, which therefore
// has to outlive them.
std::shared_ptr<StatusEffectBase> CreateEmpty(StatusCondition condition, QuestInGameRandom& random)
{
    using enum StatusCondition;
    switch (condition)
    {
    case NoNegativeStatus:
        return std::make_shared<RejectStatusEffect>(StatusCategory::NegativeStatus);
    case NoDebuff:
        return std::make_shared<RejectStatusEffect>(StatusCategory::Debuff);
    case PokerFace:
        return std::make_shared<PokerFaceStatusEffect>();
    case Kind:
        return std::make_shared<KindStatusEffect>();
    case HighTension:
        return std::make_shared<HighTensionStatusEffect>();
    case CounterAttack:
        return std::make_shared<CounterAttackStatusEffect>();
    case Healing:
        return std::make_shared<HealingStatusEffect>();
    case Nervous:
        return std::make_shared<NervousStatusEffect>();
    case Freeze:
        return std::make_shared<FreezeStatusEffect>(random);
    case Shy:
        return std::make_shared<ShyStatusEffect>(random);
    case Silence:
        return std::make_shared<SilenceStatusEffect>();
    // Conditions without a class of their own, AttackUp or Panic for example, get the plain
    // status, which listens to nothing.
    default:
        return std::make_shared<StatusEffectBase>();
    }
}

StatusReason ReasonOf(SkillExecuteType executeType)
{
    switch (executeType)
    {
    case SkillExecuteType::ActiveSkill:
        return StatusReason::ActiveSkill;
    case SkillExecuteType::PassiveSkill:
        return StatusReason::PassiveSkill;
    case SkillExecuteType::Accessory:
        return StatusReason::Accessory;
    }
    // Reached by a type that the switch does not list. Without a default, compilers can warn when
    // a new type is left out.
    return StatusReason::Unknown;
}
} // namespace

std::shared_ptr<StatusEffectBase> CreateStatusEffect(StatusCondition condition, const SkillEffect& effect,
                                                     SkillExecuteType executeType, QuestInGameRandom& random)
{
    // Comes first, so that a missing row throws before any status is made.
    const DTOBattleIcon& icon = Master<BattleIconMasterAccessor>().Require(std::to_underlying(condition));
    auto status = CreateEmpty(condition, random);
    // Assigns through the base type, which replaces only the shared data and leaves what the
    // kind's constructor has set, such as the category to refuse. A duration of 0 means permanent,
    // while 3 gives a status that is valid as long as turns are left.
    static_cast<StatusEffectData&>(*status) = {
        .condition = condition,
        .reason = ReasonOf(executeType),
        .isPermanence = effect.duration == 0,
        .duration = effect.duration,
        .effectSize = effect.effectSize,
        .effectSubSize = effect.effectSubSize,
        .effectSubSizeAsInt = QuestInGameUtil::StrToInt(effect.effectSubSize, 0),
        .icon = icon.image,
        .description = icon.text,
        .visualEffectId = effect.visualEffectId,
    };
    return status;
}
