#pragma once

#include "battleview/effects/SkillVisualEffect.h"
#include "engine/base/Node.h"

/// Turns the results of skills into effects, and plays them step by step. A step is one hit on all its targets.
class SkillVisualEffectService : public Component
{
public:
    void Init(Ptr<IQuestInGameViewManager> screen);

    /// Of the effect 0, one that only takes icons away.
    virtual std::shared_ptr<ISkillVisualEffect> CreateVisualEffect(int visualEffectId, SkillEffectType skillType,
                                                                   SkillVisualEffectType effectType) const;

    /// Starts the loads. Calls add up until the next play.
    void PrepareVisualEffects(const SkillResults& results, bool isActiveSkill, CancelToken ct = {});
    /// The steps of an active skill come one after the other; those of passive skills side by side, unless they have a
    /// target in common. Nothing stays prepared, however it ends.
    Task<> PlayVisualEffects(CancelToken ct = {});
    Task<> PlayNonExecutableSkillVisualEffect(int targetId, CancelToken ct = {});
    void ClearVisualEffectsQueue();

    /// Of one hit's results lets so many be heard, the most striking first.
    static void LimitSePlayback(const SkillResults& results, int maxNum);

private:
    /// What shows one result.
    struct VisualEffectQueue
    {
        std::shared_ptr<ISkillVisualEffect> mainAction;
        std::shared_ptr<ISkillVisualEffect> postAction; // of a status that meets the blow; starts at the main one's hit
        int targetId = 0;
    };

    struct VisualEffectStep
    {
        std::uint32_t hashCode = 0;
        std::vector<VisualEffectQueue> visualEffects;
        bool isPlayed = false;
    };

    VisualEffectQueue FromResult(const SkillResult& result, bool isActiveSkill) const;
    Task<> Play(VisualEffectQueue entry, CancelToken ct);
    std::vector<Task<>> StartPass(std::vector<VisualEffectStep>& steps, const CancelToken& ct);

    Ptr<IQuestInGameViewManager> _screen;
    std::vector<Task<>> _vfxPrepareTasks;
    std::vector<VisualEffectStep> _vfxExecuteList;
    bool _isParallelMode = false;
};
