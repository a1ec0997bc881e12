/*
 * Starts a result from the command it reports on, and tells HP healing by the effect's type.
 */
#include "battle/skills/SkillResult.h"

std::shared_ptr<SkillResult> SkillResult::Of(const SkillCommand& command)
{
    return std::make_shared<SkillResult>(SkillResult{.command = command,
                                                     .owner = command.owner,
                                                     .target = command.target,
                                                     .skill = command.skill,
                                                     .skillEffect = command.skillEffect});
}

bool SkillResult::isHpHealing() const
{
    using enum SkillEffectType;
    const SkillEffectType type = skillType();
    // Relies on the order of the enumerators: a type declared between these two counts as healing
    // as well.
    return (type >= PercentageHeal && type <= RemoveNegativeStatus) || type == Healing;
}
