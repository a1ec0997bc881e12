/*
 * Derives two things from a skill's data: how often an active skill repeats an effect, and in
 * which group a passive skill runs.
 */
#include "battle/skills/Skill.h"

int ActiveSkill::GetRepeatCount(int effectNo) const
{
    using enum SkillTemplateId;
    // Gives the count to one effect and 1 to the rest: with ExecuteEffect2Triple, effect 2 runs
    // three times, effects 1 and 3 once.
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
    // A skill without effects ends up among the others.
    const SkillEffectType type = effectList.empty() ? NoEffects : effectList.front()->skillType;
    // Both ranges rest on the numbers of the enum, here 101 to 108, so a new type's number decides
    // its group.
    if (type >= PercentageAttack && type <= HighCriticalDamageAttack) // the later kinds of attack count as others
        return PassiveSkillEffectCategory::Attack;
    if (type >= PercentageHeal && type <= RemoveNegativeStatus)
        return PassiveSkillEffectCategory::Heal;
    return PassiveSkillEffectCategory::Others;
}
