#pragma once

#include "battle/QuestIngameInput.h"
#include "battle/log/Develop.h"
#include "battle/units/InGameBasicStatsBase.h"

/// What one unit has dealt and taken.
struct ActionSummary
{
    int giveDamages = 0;
    int giveDamageCount = 0;
    int takenDamages = 0;
    int takenDamageCount = 0;
    int giveHeals = 0;
    int giveHealCount = 0;
    int takenHeals = 0;
    int takenHealCount = 0;
};

/// A result with its statuses as they were then; they go on counting down in the result itself.
struct SkillResultActionLogData
{
    SkillResult result;
    std::vector<StatusEffectData> addedStatusEffects;
    std::vector<StatusEffectData> removedStatusEffects;
};

struct TurnLog
{
    int turn = 0;
};

struct StageLog : BattleInfo
{
};

struct StatsLog
{
    int targetId = 0;
    int hp = 0;
    int sp = 0;
};

struct SkillLog
{
    const InGameBasicStatsBase* owner = nullptr;
    std::shared_ptr<const ICommonSkill> skill;
    std::vector<SkillCommand> commands;
    std::vector<SkillResultActionLogData> results;
};

struct StatusEffectActionLog
{
    const InGameBasicStatsBase* owner = nullptr;
    StatusEffectData effect;
    std::shared_ptr<const SkillResult> result;
};

/// Statuses that have run out.
struct StatusEffectRemovedLog
{
    const InGameBasicStatsBase* owner = nullptr;
    std::vector<StatusEffectData> effects;
};

using ActionLog = std::variant<TurnLog, StageLog, StatsLog, SkillLog, StatusEffectActionLog, StatusEffectRemovedLog>;

/// What has happened in the present battle, for a developer to look at. Written inside IN_DEVELOP.
class QuestInGameActionLogger
{
public:
    static QuestInGameActionLogger& Instance();

    const std::vector<ActionLog>& logs() const { return _logs; }
    /// By target id.
    const std::map<int, ActionSummary>& summaries() const { return _summaries; }

    void WriteTurnStart(int turn);
    void WriteStageChanged(const BattleInfo& stage);
    void PersistStats(const InGameBasicStatsBase& unit);
    void WriteAction(const InGameBasicStatsBase& owner, std::shared_ptr<const ICommonSkill> skill,
                     std::vector<SkillCommand> commands, const SkillResults& results);
    void WriteAction(const InGameBasicStatsBase& owner, const StatusEffectData& effect,
                     std::shared_ptr<const SkillResult> result);
    void WriteStatusEffectExpired(const InGameBasicStatsBase& owner, const StatusEffects& effects);

    void Flush() { *this = {}; }

private:
    void Summarise(const SkillResult& result);

    std::vector<ActionLog> _logs;
    std::map<int, ActionSummary> _summaries;
};
