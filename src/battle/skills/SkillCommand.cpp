/*
 * Builds the answer to a command under the same use, effect and repetition numbers; the answering
 * skill must have at least one effect.
 */
#include "battle/skills/SkillCommand.h"

SkillCommand SkillCommand::Counter(InGameBasicStatsBase& from, InGameBasicStatsBase& to,
                                   std::shared_ptr<const ICommonSkill> answer) const
{
    return {.executeId = executeId,
            .effectNo = effectNo,
            .repeatNo = repeatNo,
            .owner = &from,
            .target = &to,
            .skill = answer,
            .skillEffect = answer->effects().front()};
}
