#pragma once

#include "battle/skills/Skill.h"

#include <optional>

/// One effect of one use of a skill, on one target, once.
struct SkillCommand
{
    int executeId = 0; // the use
    int effectNo = 1;
    int repeatNo = 1;
    int counterNo = 0; // from 1 for what answers a blow: a counter-attack, the heal of a drain
    InGameBasicStatsBase* owner = nullptr;
    InGameBasicStatsBase* target = nullptr;
    std::shared_ptr<const ICommonSkill> skill;
    std::shared_ptr<const SkillEffect> skillEffect;

    /// The command that answers this one with the only effect of another skill.
    SkillCommand Counter(InGameBasicStatsBase& from, InGameBasicStatsBase& to,
                         std::shared_ptr<const ICommonSkill> answer) const;
};

/// A blow on its way, which the statuses of both sides may change.
struct AttackEventArgs
{
    const SkillCommand& command;
    int hpChanges = 0; // negative
    std::vector<SkillCommand> counters;
    std::optional<VisualEffectAction> postAction;
};
