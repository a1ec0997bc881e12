/*
 * Records a battle as a sequence of typed entries and keeps running totals for each unit. Each
 * Write method appends one entry, and a skill action also passes its results to Summarise. Values
 * that change later, such as HP, SP and statuses, are copied on writing, but owners are kept as
 * plain pointers. The units must therefore outlive the entries that name them, or Flush must come
 * first.
 */
#include "battle/log/QuestInGameActionLogger.h"

#include "battle/skills/Numbers.h"

namespace
{
// Copies the objects behind the pointers; copying the list alone would share statuses that go on
// changing.
std::vector<StatusEffectData> Frozen(const StatusEffects& effects)
{
    std::vector<StatusEffectData> copies;
    for (const auto& effect : effects)
        copies.push_back(*effect);
    return copies;
}
} // namespace

QuestInGameActionLogger& QuestInGameActionLogger::Instance()
{
    static QuestInGameActionLogger logger;
    return logger;
}

void QuestInGameActionLogger::WriteTurnStart(int turn)
{
    _logs.emplace_back(TurnLog{turn});
}

void QuestInGameActionLogger::WriteStageChanged(const BattleInfo& stage)
{
    _logs.emplace_back(StageLog{stage});
}

void QuestInGameActionLogger::PersistStats(const InGameBasicStatsBase& unit)
{
    _logs.emplace_back(StatsLog{unit.targetId, unit.hp(), unit.sp()});
}

void QuestInGameActionLogger::WriteAction(const InGameBasicStatsBase& owner, std::shared_ptr<const ICommonSkill> skill,
                                          std::vector<SkillCommand> commands, const SkillResults& results)
{
    SkillLog log{&owner, std::move(skill), std::move(commands)};
    for (const auto& result : results)
    {
        // The copied result still shares its statuses with the original, hence the two frozen
        // lists beside it.
        log.results.push_back({*result, Frozen(result->addedStatusEffects), Frozen(result->removedStatusEffects)});
        Summarise(*result);
    }
    _logs.emplace_back(std::move(log));
}

void QuestInGameActionLogger::WriteAction(const InGameBasicStatsBase& owner, const StatusEffectData& effect,
                                          std::shared_ptr<const SkillResult> result)
{
    _logs.emplace_back(StatusEffectActionLog{&owner, effect, std::move(result)});
}

void QuestInGameActionLogger::WriteStatusEffectExpired(const InGameBasicStatsBase& owner, const StatusEffects& effects)
{
    _logs.emplace_back(StatusEffectRemovedLog{&owner, Frozen(effects)});
}

void QuestInGameActionLogger::Summarise(const SkillResult& result)
{
    // Looking a unit up creates its entry, so even a result that changes no HP leaves zeroed
    // totals. Both references stay valid because a std::map does not move its elements on
    // insertion; they are the same entry when a unit acts on itself.
    ActionSummary& giver = _summaries[result.owner->targetId];
    ActionSummary& taker = _summaries[result.target->targetId];
    // The sign only picks the branch, and the totals grow by the size: a change of -30 adds 30 to
    // the owner's given and the target's taken damage, and one to each count.
    const auto count = [amount = std::abs(result.hpChanges)](int& total, int& times)
    {
        total = Sum(total, amount);
        times++;
    };
    if (result.hpChanges < 0)
    {
        count(giver.giveDamages, giver.giveDamageCount);
        count(taker.takenDamages, taker.takenDamageCount);
    }
    else if (result.hpChanges > 0)
    {
        count(giver.giveHeals, giver.giveHealCount);
        count(taker.takenHeals, taker.takenHealCount);
    }
}
