#pragma once

#include "battle/skills/SkillResult.h"

class Battle;

/// Runs the uses of skills.
class SkillExecutionService
{
public:
    explicit SkillExecutionService(Battle& battle) : _battle(battle) {}

    /// A number for one use of a skill, from 2 on.
    int GetExecuteId();

    /// Pays and runs the skill. No results when it is disabled, has no target or cannot be paid. An effect whose row is
    /// at fault is logged and left out.
    SkillResults ExecuteSkill(const std::shared_ptr<ICommonSkill>& skill, InGameBasicStatsBase& owner);

private:
    std::vector<SkillCommand> GetCommands(const std::shared_ptr<ICommonSkill>& skill, InGameBasicStatsBase& owner);
    std::shared_ptr<SkillResult> Execute(const SkillCommand& command);
    void ExecuteCounters(const SkillResult& blow, SkillResults& results);

    Battle& _battle;
    int _lastExecuteId = 1;
};
