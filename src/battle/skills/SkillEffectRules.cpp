/*
 * Applies one effect to one target and records what came of it. RunSkillEffect wraps the command
 * in a short-lived Execution, whose Run picks the branch for the effect's type; the branches
 * change the units and fill one shared result. Answers to a blow are only collected in that
 * result, and SkillExecutionService runs them afterwards.
 */
#include "battle/skills/SkillEffectRules.h"

#include "battle/Battle.h"
#include "battle/QuestInGameUtil.h"
#include "battle/skills/Numbers.h"
#include "battle/units/StatusEffectKinds.h"
#include "core/util/CollectionExtensions.h"

namespace
{
/// One command while it runs, and its result so far.
class Execution
{
public:
    // Keeps references into the command, so owner, target and effect must not be null and the
    // command must outlive this object.
    Execution(const SkillCommand& command, Battle& battle)
        : _command(command), _effect(*command.skillEffect), _owner(*command.owner), _target(*command.target),
          _battle(battle), _result(SkillResult::Of(command))
    {
    }

    std::shared_ptr<SkillResult> Run();

private:
    bool CheckHit() const { return _battle.damage.CheckHit(_effect, _owner, _target); }
    int PercentOf(int value) const { return DamageUtil::GetPercentage(value, _effect.effectSize); }

    void Attack(DamageAnalysis blow);
    void SuckHp();
    void Heal(int amount);
    void Resurrect();
    void RemoveStatusEffects(StatusCategory category);
    void ChangeSp(int change);
    void AddStatusEffect(StatusCondition condition);

    const SkillCommand& _command;
    const SkillEffect& _effect;
    InGameBasicStatsBase& _owner;
    InGameBasicStatsBase& _target;
    Battle& _battle;
    std::shared_ptr<SkillResult> _result;
};

std::shared_ptr<SkillResult> Execution::Run()
{
    using enum SkillEffectType;
    switch (_effect.skillType)
    {
    case PercentageAttack:
    case LowHpBasedAttack:
    case HighHpBasedAttack:
    case StatusAttack:
    case HighCriticalDamageAttack:
    case GuardBasedAttack:
    case WeakAttributeAttack:
    case IgnoreResistanceAttack:
        Attack(_battle.damage.GetActiveSkillDamage(_command));
        break;
    case HpSuckAttack:
        Attack(_battle.damage.GetActiveSkillDamage(_command));
        // Must follow the attack, whose HP change it reads from the result.
        SuckHp();
        break;
    case ConstantAttack:
        // Blows of a fixed size or a share of HP bypass GetActiveSkillDamage, so they are never
        // critical and their effectiveness stays Normal.
        Attack({.damage = _effect.effectSize});
        break;
    case MaxHpBasedAttack:
        // An effect size of 20 against 1000 maximum HP does 200 damage.
        Attack({.damage = PercentOf(_target.maxHp)});
        break;
    case HpBasedAttack:
        Attack({.damage = PercentOf(_target.hp())});
        break;
    case PercentageHeal:
        Heal(PercentOf(_target.maxHp));
        break;
    case ConstantHeal:
        Heal(_effect.effectSize);
        break;
    case Resurrection:
        Resurrect();
        break;
    case RemoveNegativeStatus:
        RemoveStatusEffects(StatusCategory::NegativeStatus);
        break;
    case RemoveDebuff:
        RemoveStatusEffects(StatusCategory::Debuff);
        break;
    case RemoveBuff:
        RemoveStatusEffects(StatusCategory::Buff);
        break;
    case RemoveSpecialStatus:
        RemoveStatusEffects(StatusCategory::SpecialStatus);
        break;
    case RecoverSp:
        ChangeSp(_effect.effectSize);
        break;
    case ReduceSp:
        // Subtracting from 0 with saturation also copes with the smallest int, which has no
        // positive counterpart.
        ChangeSp(Difference(0, _effect.effectSize));
        break;
    default:
        // The cast works because types that put on a status share their number with its condition.
        // A number outside the known conditions gives null, and the caller then records no result.
        const auto condition = static_cast<StatusCondition>(_effect.skillType);
        if (!CollectionExtensions::Contains(allStatusConditions, condition))
            return nullptr;
        AddStatusEffect(condition);
    }
    return _result;
}

void Execution::Attack(DamageAnalysis blow)
{
    // Damage travels as a negative change: 120 becomes -120.
    AttackEventArgs attack{.command = _command, .hpChanges = Difference(0, blow.damage)};
    _result->result = CheckHit();
    if (_result->result)
    {
        // The owner's side goes first, then the target's, and both before the HP are written,
        // since each may still alter the change.
        _owner.PrepareAttack(attack);
        _target.PrepareDamage(attack);
        _target.SetHp(Sum(_target.hp(), attack.hpChanges));
    }
    // Filled after a miss too, so a reader must look at `result` to learn whether the HP really
    // changed.
    _result->hpChanges = attack.hpChanges;
    _result->isCritical = blow.isCritical;
    _result->effectiveness = blow.effectiveness;
    _result->postAction = attack.postAction;
    _result->counters = std::move(attack.counters);
}

/// Also after a miss, by the damage that the blow would have done.
void Execution::SuckHp()
{
    const float share = QuestInGameUtil::StrToPercentage(_effect.effectSubSize, 0);
    // A share of 0.5 of a change of -301 is 150.5 and heals 150.
    const int heal = Floor(share * std::abs(static_cast<float>(_result->hpChanges)));
    // Goes behind whatever counters the blow has already gathered.
    _result->counters.push_back(_command.Counter(_owner, _owner, SkillFactoryService::CreateHpSuckHealing(heal)));
}

void Execution::Heal(int amount)
{
    // Worked out before the hit check, so the result names the amount even when the heal does not
    // land.
    _result->hpChanges = _target.LimitHeal(amount);
    _result->result = CheckHit();
    if (_result->result)
        _target.SetHp(Sum(_target.hp(), _result->hpChanges));
}

void Execution::Resurrect()
{
    // On a living target the result goes back as it was created.
    if (!_target.isDead())
        return;
    _target.SetSp(0);
    Heal(PercentOf(_target.maxHp));
}

/// The latest first, and never what an accessory has given.
void Execution::RemoveStatusEffects(StatusCategory category)
{
    if (!CheckHit())
        return;
    const auto listed = QuestInGameUtil::CreateIntListFromString(_effect.effectSubSize, true);
    // The list may name single conditions or the category itself; an empty list or the category's
    // own number takes every condition.
    const bool takesAll = listed.empty() || CollectionExtensions::Contains(listed, std::to_underlying(category));
    StatusEffects& removed = _result->removedStatusEffects;
    // Walking backwards keeps the remaining indices valid, as a removal shifts only entries
    // already visited.
    for (std::size_t i = _target.statusEffects().size(); i-- > 0;)
    {
        const StatusEffectBase& status = *_target.statusEffects()[i];
        if (status.category() != category || status.reason == StatusReason::Accessory ||
            !(takesAll || CollectionExtensions::Contains(listed, std::to_underlying(status.condition))))
            continue;
        removed.push_back(_target.RemoveStatusEffectByIndex(i));
        // Checked after a removal, when the count is at least 1, so an effect size of 0 never
        // stops the loop and removes all that match.
        if (std::ssize(removed) == _effect.effectSize)
            break;
    }
    _result->result = !removed.empty();
}

void Execution::ChangeSp(int change)
{
    // The change asked for, recorded before the hit check and before SetSp has had its say.
    _result->spChanges = change;
    _result->result = CheckHit();
    if (_result->result)
        _target.SetSp(Sum(_target.sp(), change));
}

void Execution::AddStatusEffect(StatusCondition condition)
{
    const auto status = CreateStatusEffect(condition, _effect, _command.skill->executeType, _battle.random());
    if (!CheckHit())
        return;
    if (auto former = _target.RemoveConflictEffect(*status)) // gone even when the new one is refused
        _result->removedStatusEffects.push_back(std::move(former));
    // A copy, because adding may drop other statuses; comparing the two lists finds those for the
    // result.
    const StatusEffects before = _target.statusEffects();
    _result->result = _target.AddStatusEffect(status);
    for (const auto& other : before) // silence takes the place of shyness by itself
        if (!CollectionExtensions::Contains(_target.statusEffects(), other))
            _result->removedStatusEffects.push_back(other);
    if (_result->result)
        _result->addedStatusEffects.push_back(status);
}
} // namespace

std::shared_ptr<SkillResult> RunSkillEffect(const SkillCommand& command, Battle& battle)
{
    return Execution(command, battle).Run();
}
