#pragma once

#include "battle/skills/SkillCommand.h"

enum class SkillExecutor
{
    Command = 0,
    StatusEffect = 1, // at the turn's end
};

enum class DamageEffectiveness
{
    Low = -1, // the target resists
    Normal = 0,
    High = 1,
};

using StatusEffects = std::vector<std::shared_ptr<StatusEffectBase>>;

/// What has happened to one unit. The rules have changed the unit already; the screen catches up by showing this.
struct SkillResult
{
    std::optional<SkillCommand> command; // none for what happens at the turn's end
    SkillExecutor executor = SkillExecutor::Command;
    InGameBasicStatsBase* owner = nullptr;
    InGameBasicStatsBase* target = nullptr;
    std::shared_ptr<const ICommonSkill> skill;      // null for what happens at the turn's end
    std::shared_ptr<const SkillEffect> skillEffect; // null for statuses that have run out
    bool result = false;                            // it took hold
    int hpChanges = 0; // negative for damage; also on a miss, and not cut down to what the target had
    int spChanges = 0;
    StatusEffects addedStatusEffects;
    StatusEffects removedStatusEffects;
    bool isCritical = false;
    DamageEffectiveness effectiveness = DamageEffectiveness::Normal;
    std::vector<SkillCommand> counters; // to run right after it
    bool muteSe = false;                // the screen's to set
    std::optional<VisualEffectAction> postAction;

    /// Of a command that has not taken hold so far.
    static std::shared_ptr<SkillResult> Of(const SkillCommand& command);

    SkillEffectType skillType() const { return skillEffect ? skillEffect->skillType : SkillEffectType::NoEffects; }
    bool isHpHealing() const;
    bool isSpHealing() const { return skillType() == SkillEffectType::RecoverSp; }
};

using SkillResults = std::vector<std::shared_ptr<SkillResult>>;
