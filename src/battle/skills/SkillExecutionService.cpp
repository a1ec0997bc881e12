/*
 * Turns one use of a skill into commands and runs them in order. ExecuteSkill gets the commands
 * from GetCommands, which also picks an active skill's branch, then takes the SP and sends each
 * command through RunSkillEffect. The counters that a blow left in its result run right after it,
 * so the results stand in the order of events.
 */
#include "battle/skills/SkillExecutionService.h"

#include "battle/Battle.h"
#include "battle/log/QuestInGameActionLogger.h"
#include "battle/skills/Numbers.h"
#include "battle/skills/SkillEffectRules.h"

namespace
{
bool IsTriggered(const ActiveSkill& skill, const InGameBasicStatsBase& owner, const QuestInGameModelManager& model)
{
    switch (skill.branchTrigger)
    {
    case SkillTrigger::Turn:
        return model.currentTurn >= skill.branchValue;
    case SkillTrigger::NegativeStatuses:
        return owner.HasStatusEffect(skill.branchValue);
    case SkillTrigger::Hp: // in whole numbers: as a fraction, 300 of 1000 would be a little more than 30 percent
        // The 64 bits matter as well: 30,000,000 HP times 100 would not fit an int.
        return std::int64_t(owner.hp()) * 100 <= std::int64_t(skill.branchValue) * owner.maxHp;
    case SkillTrigger::Member:
        return model.IsGroupMember(owner.groupId, skill.branchValue);
    default:
        return false;
    }
}
} // namespace

int SkillExecutionService::GetExecuteId()
{
    // Goes back to 1 so that the next number is 2; counting on from the largest int would
    // overflow.
    if (_lastExecuteId == std::numeric_limits<int>::max())
        _lastExecuteId = 1;
    return ++_lastExecuteId;
}

SkillResults SkillExecutionService::ExecuteSkill(const std::shared_ptr<ICommonSkill>& skill,
                                                 InGameBasicStatsBase& owner)
{
    if (skill->isDisabled())
        return {};
    // Comes before the payment, so a use without targets costs nothing. A use that cannot be paid
    // has still taken a branch and a number.
    const std::vector<SkillCommand> commands = GetCommands(skill, owner);
    if (commands.empty() || owner.sp() < skill->sp)
        return {};
    owner.SetSp(Difference(owner.sp(), skill->sp));

    SkillResults results;
    for (const SkillCommand& command : commands)
    {
        // Asked anew for each command, since an earlier one or its counters may have felled either
        // side. Only a resurrection goes on to a dead target.
        if (owner.isDead() || (command.target->isDead() && !command.skillEffect->IsResurrection()))
            continue;
        if (const auto result = Execute(command))
        {
            results.push_back(result);
            ExecuteCounters(*result, results);
        }
    }
    IN_DEVELOP(QuestInGameActionLogger::Instance().WriteAction(owner, skill, commands, results));
    return results;
}

/// All targets are chosen before anything runs. An effect that runs twice on A and B goes A, B, A, B.
std::vector<SkillCommand> SkillExecutionService::GetCommands(const std::shared_ptr<ICommonSkill>& skill,
                                                             InGameBasicStatsBase& owner)
{
    _battle.skillTarget.ResetLastTarget();
    // Must precede effects() and GetRepeatCount(), which both read the branch taken last. Passive
    // skills have no branches and fail the cast.
    if (auto* active = dynamic_cast<ActiveSkill*>(skill.get()))
        active->TakeBranch(IsTriggered(*active, owner, _battle.model));
    const int executeId = GetExecuteId();

    std::vector<SkillCommand> commands;
    int effectNo = 0;
    for (const auto& effect : skill->effects())
    {
        const auto targets = _battle.skillTarget.GetTarget(owner, *effect);
        // Counts up even when the effect finds no target, so the number stays the effect's place
        // in the skill.
        const int repeatCount = skill->GetRepeatCount(++effectNo);
        for (int repeatNo = 1; repeatNo <= repeatCount; repeatNo++)
            for (InGameBasicStatsBase* target : targets)
                commands.push_back({executeId, effectNo, repeatNo, 0, &owner, target, skill, effect});
    }
    return commands;
}

// Null lets the remaining commands go on. Changes made before the throw are not undone, and
// exceptions of other kinds pass through.
std::shared_ptr<SkillResult> SkillExecutionService::Execute(const SkillCommand& command)
try
{
    return RunSkillEffect(command, _battle);
}
catch (const std::runtime_error& fault)
{
    LogError("effect {} of the skill {} does nothing: {}", command.effectNo, command.skill->id, fault.what());
    return nullptr;
}

/// They run whoever has fallen, and are not answered in turn. Those of one effect and repetition are numbered through.
void SkillExecutionService::ExecuteCounters(const SkillResult& blow, SkillResults& results)
{
    // A copy, as the number is written into it while the blow stays constant.
    for (SkillCommand counter : blow.counters)
    {
        const auto isEarlierCounter = [&counter](const auto& result)
        {
            const SkillCommand& other = *result->command;
            return other.counterNo > 0 && other.effectNo == counter.effectNo && other.repeatNo == counter.repeatNo;
        };
        // If an effect hits A and B and both answer once, A's counter gets 1 and B's gets 2. One
        // that gave no result is not counted, so its number is used again.
        counter.counterNo = static_cast<int>(std::ranges::count_if(results, isEarlierCounter)) + 1;
        if (auto result = Execute(counter))
            results.push_back(std::move(result));
    }
}
