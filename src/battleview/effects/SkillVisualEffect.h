#pragma once

#include "battle/skills/SkillResult.h"
#include "engine/base/Task.h"

class IQuestInGameViewManager;
class QuestMemberBase;

/// Only those of passive skills show differently: their owner announces them first.
enum class SkillVisualEffectType
{
    Undefined = 0,
    ActiveSkill = 1,
    CardPassiveSkill = 2,
    AccessoryPassiveSkill = 3,
    StatusEffect = 4,
    Counter = 5,
};

/// Shows one result of a skill. It is prepared once, played once after that, and dropped.
class ISkillVisualEffect : public std::enable_shared_from_this<ISkillVisualEffect>
{
public:
    using Result = std::shared_ptr<const SkillResult>;

    int visualEffectId = 0;
    SkillEffectType skillType = SkillEffectType::NoEffects;
    SkillVisualEffectType effectType = SkillVisualEffectType::Undefined;
    bool forceHideHpChanges = false;
    bool forceHideCritical = false;
    bool forceHideHoming = false;
    bool useEffectSe = false;
    std::function<void()> onHit; // at each hit that damages

    virtual ~ISkillVisualEffect() = default;

    /// Loads what it needs, so that playing never waits for that.
    virtual Task<> Prepare(Result result, CancelToken ct) = 0;
    virtual Task<> Play(CancelToken ct) = 0;
};

class SkillVisualEffectBase : public ISkillVisualEffect
{
public:
    explicit SkillVisualEffectBase(Ptr<IQuestInGameViewManager> screen);

protected:
    Ptr<QuestMemberBase> GetTargetView(int targetId) const;

    Ptr<IQuestInGameViewManager> _screen;
};

/// The owner's banner, the flight, the target's reaction, his statuses, and last whether he falls.
class BasicSkillVisualEffect final : public SkillVisualEffectBase
{
public:
    using SkillVisualEffectBase::SkillVisualEffectBase;

    Task<> Prepare(Result result, CancelToken ct) override;
    Task<> Play(CancelToken ct) override;

private:
    bool Flies() const;
    Task<> PlayHoming(Ptr<QuestMemberBase> owner, Ptr<QuestMemberBase> target, CancelToken ct);
    void RequestReaction(QuestMemberBase& target) const;
    void RequestStatusChanges(QuestMemberBase& target) const;

    int _overlayEffect = 0;
    Result _result;
};

/// For a result that has no look: only takes the icons of the statuses that are gone.
class SyncVisualEffect final : public SkillVisualEffectBase
{
public:
    using SkillVisualEffectBase::SkillVisualEffectBase;

    Task<> Prepare(Result result, CancelToken) override;
    Task<> Play(CancelToken ct) override;

private:
    Result _result;
};

/// The miss mark on a unit whose action has come to nothing.
class NonExecutableSkillVisualEffect final : public SkillVisualEffectBase
{
public:
    NonExecutableSkillVisualEffect(Ptr<IQuestInGameViewManager> screen, int ownerId);

    Task<> Prepare(Result, CancelToken) override { return {}; }
    Task<> Play(CancelToken ct) override;

private:
    int _targetId;
};
