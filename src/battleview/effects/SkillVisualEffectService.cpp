/*
 * Queues the effects of skill results and plays them in steps. PrepareVisualEffects, which needs
 * Init first, turns results into steps and gathers their loads; it may be called several times.
 * PlayVisualEffects takes over what has piled up, waits for the loads and runs pass after pass
 * until the steps are all played. The last batch that was not empty decides whether a pass holds
 * one step or as many as do not share a target.
 */
#include "battleview/effects/SkillVisualEffectService.h"

#include "battle/units/InGameBasicStatsBase.h"
#include "engine/base/ComponentClass.h"

COMPONENT(SkillVisualEffectService)

namespace
{
std::uint32_t GetHashCode(const SkillCommand& command)
{
    // Execution 3, effect 1, repeat 2 and counter 0 give 30120. Keys stay distinct as long as
    // repeat and counter are below 10 and the effect number is below 100.
    return 10000u * command.executeId + 100u * command.effectNo + 10u * command.repeatNo + command.counterNo;
}

/// The most striking is the lowest.
int GetRank(const SkillResult& result)
{
    if (result.isCritical)
        return 1;
    // A weaker effectiveness ranks 4, behind an ordinary hit with 3.
    if (result.effectiveness != DamageEffectiveness::Normal)
        return result.effectiveness == DamageEffectiveness::High ? 2 : 4;
    return result.result ? 3 : 5;
}
} // namespace

void SkillVisualEffectService::Init(Ptr<IQuestInGameViewManager> screen)
{
    _screen = std::move(screen);
}

std::shared_ptr<ISkillVisualEffect> SkillVisualEffectService::CreateVisualEffect(int visualEffectId,
                                                                                 SkillEffectType skillType,
                                                                                 SkillVisualEffectType effectType) const
{
    std::shared_ptr<ISkillVisualEffect> effect;
    // A result without a look still gets an effect, because its removed statuses have to leave the
    // target's view.
    if (visualEffectId != 0)
        effect = std::make_shared<BasicSkillVisualEffect>(_screen);
    else
        effect = std::make_shared<SyncVisualEffect>(_screen);
    effect->visualEffectId = visualEffectId;
    effect->skillType = skillType;
    effect->effectType = effectType;
    return effect;
}

void SkillVisualEffectService::LimitSePlayback(const SkillResults& results, int maxNum)
{
    std::map<std::tuple<int, int, int>, std::vector<SkillResult*>> hits;
    for (const auto& result : results)
    {
        const SkillCommand& command = result->command.value();
        hits[{command.effectNo, command.repeatNo, command.counterNo}].push_back(result.get());
    }
    for (auto& [numbers, hit] : hits)
    {
        // With a limit of 1 and ranks 3, 1 and 5, the critical result keeps its sound and the
        // other two are muted. Equal ranks go by skill type, and then by the order in which they
        // were given.
        std::ranges::stable_sort(hit, {},
                                 [](const SkillResult* one) { return std::pair(GetRank(*one), one->skillType()); });
        for (int i = 0; i < std::ssize(hit); i++)
            hit[i]->muteSe = i >= maxNum;
    }
}

SkillVisualEffectService::VisualEffectQueue SkillVisualEffectService::FromResult(const SkillResult& result,
                                                                                 bool isActiveSkill) const
{
    using enum SkillVisualEffectType;
    const SkillVisualEffectType kind = isActiveSkill ? ActiveSkill
                                       : result.skill->executeType == SkillExecuteType::PassiveSkill
                                           ? CardPassiveSkill
                                           : AccessoryPassiveSkill;
    VisualEffectQueue entry{.mainAction =
                                CreateVisualEffect(result.skillEffect->visualEffectId, result.skillType(), kind),
                            .targetId = result.target->targetId};
    if (const auto& post = result.postAction)
    {
        // Both actions show the same result, so they divide it: the main one hides the HP change
        // and leaves it to the post action, which in turn goes without the critical mark and the
        // flight.
        entry.postAction = CreateVisualEffect(post->visualEffectId, post->skillType, kind);
        entry.postAction->useEffectSe = post->useEffectSe;
        entry.postAction->forceHideCritical = entry.postAction->forceHideHoming = true;
        entry.mainAction->forceHideHpChanges = true;
    }
    return entry;
}

void SkillVisualEffectService::PrepareVisualEffects(const SkillResults& results, bool isActiveSkill, CancelToken ct)
{
    if (results.empty())
        return;
    _isParallelMode = !isActiveSkill;
    LimitSePlayback(results, 1);
    for (const auto& result : results)
    {
        VisualEffectQueue entry = FromResult(*result, isActiveSkill);
        _vfxPrepareTasks.push_back(entry.mainAction->Prepare(result, ct));
        if (entry.postAction)
            _vfxPrepareTasks.push_back(entry.postAction->Prepare(result, ct));

        // Results with equal numbers, such as one hit on three targets, join one step and start
        // together. Steps keep the order in which they first appeared.
        const std::uint32_t key = GetHashCode(*result->command);
        auto step = std::ranges::find(_vfxExecuteList, key, &VisualEffectStep::hashCode);
        if (step == _vfxExecuteList.end())
            step = _vfxExecuteList.insert(step, {.hashCode = key});
        step->visualEffects.push_back(std::move(entry));
    }
}

Task<> SkillVisualEffectService::PlayVisualEffects(CancelToken ct)
{
    // Taken into locals, so that effects prepared while these play go into a fresh queue for the
    // next call.
    std::vector<VisualEffectStep> steps = std::move(_vfxExecuteList);
    std::vector<Task<>> loads = std::move(_vfxPrepareTasks);
    ClearVisualEffectsQueue();

    co_await WhenAll(std::move(loads));
    // A pass starts at least the first step still open, as no target is busy at that point, so the
    // loop comes to an end.
    while (!std::ranges::all_of(steps, &VisualEffectStep::isPlayed))
    {
        DestroyToken().ThrowIfCancelled();
        co_await WhenAll(StartPass(steps, ct));
    }
}

std::vector<Task<>> SkillVisualEffectService::StartPass(std::vector<VisualEffectStep>& steps, const CancelToken& ct)
{
    std::vector<Task<>> started;
    std::set<int> playing;
    const auto isBusy = [&](const VisualEffectQueue& entry) { return playing.contains(entry.targetId); };
    for (VisualEffectStep& step : steps)
    {
        // Take parallel mode and three steps, on targets 1 and 2, on 2, and on 3: the first pass
        // starts the first and the third, and the second waits for the next pass.
        if (step.isPlayed || std::ranges::any_of(step.visualEffects, isBusy))
            continue;
        for (const VisualEffectQueue& entry : step.visualEffects)
        {
            started.push_back(Play(entry, ct));
            playing.insert(entry.targetId);
        }
        step.isPlayed = true;
        if (!_isParallelMode)
            break;
    }
    return started;
}

/// A main effect that has begun is stopped by nothing but the end of the page.
Task<> SkillVisualEffectService::Play(VisualEffectQueue entry, CancelToken ct)
{
    // Shared because onHit fills it while the main effect is playing; if onHit is not called, it
    // stays a default task.
    const auto postTask = std::make_shared<Task<>>();
    if (entry.postAction)
        entry.mainAction->onHit = [postTask, post = entry.postAction, ct] { *postTask = post->Play(ct); };
    co_await entry.mainAction->Play(DestroyToken());
    co_await *postTask;
}

Task<> SkillVisualEffectService::PlayNonExecutableSkillVisualEffect(int targetId, CancelToken ct)
{
    co_await WhenAll(_vfxPrepareTasks);
    co_await NonExecutableSkillVisualEffect(_screen, targetId).Play(ct);
}

void SkillVisualEffectService::ClearVisualEffectsQueue()
{
    _vfxPrepareTasks.clear();
    _vfxExecuteList.clear();
}
