#include "battle/skills/Skill.h"

#include "battle/QuestInGameModelManager.h"

void ActiveSkill::CheckSkillTrigger(const InGameBasicStatsBase& owner, const QuestInGameModelManager& model)
{
    _branchDataIndex = IsTriggered(owner, model) ? 1 : 0;
}

bool ActiveSkill::IsTriggered(const InGameBasicStatsBase& owner, const QuestInGameModelManager& model) const
{
    switch (branchTrigger)
    {
    case SkillTrigger::Turn:
        return model.currentTurn >= branchValue;
    case SkillTrigger::NegativeStatuses:
        return owner.HasStatusEffect(branchValue);
    case SkillTrigger::Hp: // in whole numbers: as a fraction, 300 of 1000 would be a little more than 30 percent
        return std::int64_t(owner.hp()) * 100 <= std::int64_t(branchValue) * owner.maxHp;
    case SkillTrigger::Member:
        return model.IsGroupMember(owner.groupId, branchValue);
    default:
        return false;
    }
}

int ActiveSkill::GetRepeatCount(int effectNo) const
{
    using enum SkillTemplateId;
    const auto only = [effectNo](int repeated, int count) { return effectNo == repeated ? count : 1; };
    switch (Branch().templateId)
    {
    case ExecuteEffect1Twice:
        return only(1, 2);
    case ExecuteEffect1Triple:
        return only(1, 3);
    case ExecuteEffect2Twice:
        return only(2, 2);
    case ExecuteEffect2Triple:
        return only(2, 3);
    case ExecuteEffect3Twice:
        return only(3, 2);
    case ExecuteEffect3Triple:
        return only(3, 3);
    case ExecuteTwice:
        return 2;
    case ExecuteTriple:
        return 3;
    default:
        return 1;
    }
}

PassiveSkillEffectCategory PassiveSkill::GetSkillEffectCategory() const
{
    using enum SkillEffectType;
    const SkillEffectType type = effectList.empty() ? NoEffects : effectList.front()->skillType;
    if (type >= PercentageAttack && type <= HighCriticalDamageAttack) // the later kinds of attack count as others
        return PassiveSkillEffectCategory::Attack;
    if (type >= PercentageHeal && type <= RemoveNegativeStatus)
        return PassiveSkillEffectCategory::Heal;
    return PassiveSkillEffectCategory::Others;
}
