/*
 * Plays what one skill result looks like on the units concerned. Prepare has to come before Play
 * for the basic and the sync effect, since it stores the result that Play reads; the basic one
 * also loads its overlay there. Play puts requests to a unit's view and then awaits its
 * SyncChanges. The basic effect does this in several rounds, so that banner, flight, reaction and
 * fall follow one another, while the two smaller ones need a single round.
 */
#include "battleview/effects/SkillVisualEffect.h"

#include "battle/QuestInGameModelManager.h"
#include "battleview/IQuestInGameViewManager.h"
#include "battleview/effects/HomingView.h"
#include "battleview/units/QuestMemberBase.h"
#include "engine/base/Wait.h"

SkillVisualEffectBase::SkillVisualEffectBase(Ptr<IQuestInGameViewManager> screen) : _screen(std::move(screen)) {}

Ptr<QuestMemberBase> SkillVisualEffectBase::GetTargetView(int targetId) const
{
    return &_screen->GetTargetView(targetId);
}

Task<> BasicSkillVisualEffect::Prepare(Result result, CancelToken ct)
{
    // Holds the effect until the coroutine ends, even if the caller drops it during a wait. The
    // effect must be owned by a shared_ptr, or shared_from_this throws.
    const auto alive = shared_from_this();
    _result = std::move(result);
    _overlayEffect = co_await GetTargetView(_result->target->targetId)->LoadOverlayEffect(visualEffectId, ct);
}

Task<> BasicSkillVisualEffect::Play(CancelToken ct)
{
    using enum SkillVisualEffectType;
    const auto alive = shared_from_this();
    const Ptr<QuestMemberBase> owner = GetTargetView(_result->owner->targetId);
    const Ptr<QuestMemberBase> target = GetTargetView(_result->target->targetId);

    if (effectType == CardPassiveSkill || effectType == AccessoryPassiveSkill)
    {
        owner->RequestPassiveSkillEffect(effectType == AccessoryPassiveSkill);
        co_await owner->SyncChanges(ct);
        ct.ThrowIfCancelled();
    }
    if (Flies())
        co_await PlayHoming(owner, target, ct);

    RequestReaction(*target);
    RequestStatusChanges(*target);
    co_await target->SyncChanges(ct);
    ct.ThrowIfCancelled();

    // By what is shown: the rules may be several hits ahead.
    target->RequestSync();
    target->RequestSetDead(target->statusUnit().hpDisplayedValue() < 1, Pace::Smooth);
    co_await target->SyncChanges(ct);
}

/// A skill flies to the other side with its first hit, and so does every counter-attack.
bool BasicSkillVisualEffect::Flies() const
{
    const std::optional<SkillCommand>& command = _result->command;
    // Effect 1 with repeat 1 flies; effect 1 with repeat 2 does not, unless its counterNo is other
    // than 0. Without a command, or between units of one group, nothing flies.
    return command && _result->executor == SkillExecutor::Command && !forceHideHoming &&
           ((command->effectNo == 1 && command->repeatNo == 1) || command->counterNo != 0) &&
           _result->owner->groupId != _result->target->groupId && _screen->model().homingMode();
}

Task<> BasicSkillVisualEffect::PlayHoming(Ptr<QuestMemberBase> owner, Ptr<QuestMemberBase> target, CancelToken ct)
{
    IHomingView& homing = _screen->homingView();
    const InGameBasicStatsBase& from = owner->stats();
    const InGameBasicStatsBase& to = target->stats();
    const Ptr<HomingRoute> route = homing.GetHomingRoute(from.groupId, from.attackOrder, to.groupId, to.attackOrder);
    // Without a route the effect goes straight on to the reaction.
    if (!route)
        co_return;
    route->AdjustPosition(owner->homingTarget(), target->homingTarget());
    co_await Until([&] { return !route || homing.canStart(); }, ct);
    // The flight is not awaited, because the hit falls before its tail is over. If the object's
    // own times are 0.2, 0.5 and 0.3 seconds, the reaction starts after 0.7 and the flight ends
    // after 1.0.
    homing.HomingTo(route, ct).Forget();
    co_await Delay(homing.GetReachTime(IHomingView::HomingEffectType::Normal), ct);
}

void BasicSkillVisualEffect::RequestReaction(QuestMemberBase& target) const
{
    // A miss ends here, so no SP change is requested either.
    if (!_result->result)
        return target.RequestMemberMissEffect(_result);

    // An HP change of zero takes the other branch. Only this one passes onHit along, so a post
    // action that hangs on it needs a result that takes HP.
    if (_result->hpChanges < 0)
        target.RequestMemberDamageEffect(
            visualEffectId, _result, _overlayEffect,
            {.hideHpChanges = forceHideHpChanges,
             .hideCritical = forceHideCritical,
             .useEffectSe = useEffectSe || _result->executor == SkillExecutor::StatusEffect,
             .onHit = onHit});
    else
        target.RequestMemberNonDamageEffect(visualEffectId, _result, _overlayEffect, {.useEffectSe = true});
    if (_result->spChanges != 0)
        target.RequestChangeSp(_result->spChanges);
}

void BasicSkillVisualEffect::RequestStatusChanges(QuestMemberBase& target) const
{
    // One result may fill both lists; additions are requested before removals.
    if (const StatusEffects& added = _result->addedStatusEffects; !added.empty())
    {
        target.RequestSync();
        if (std::ranges::count(added, StatusCondition::Freeze, &StatusEffectBase::condition) > 0)
            target.RequestSetState(QuestMemberViewState::Freeze);
        target.RequestAddStatusEffect(added);
    }
    if (!_result->removedStatusEffects.empty()) // a status that was refused may have driven out another all the same
    {
        target.RequestSync();
        target.RequestRemoveStatusEffect(_result->removedStatusEffects);
    }
}

Task<> SyncVisualEffect::Prepare(Result result, CancelToken)
{
    _result = std::move(result);
    return {};
}

Task<> SyncVisualEffect::Play(CancelToken ct)
{
    const Ptr<QuestMemberBase> target = GetTargetView(_result->target->targetId);
    if (!_result->removedStatusEffects.empty())
        target->RequestRemoveStatusEffect(_result->removedStatusEffects);
    return target->SyncChanges(ct);
}

NonExecutableSkillVisualEffect::NonExecutableSkillVisualEffect(Ptr<IQuestInGameViewManager> screen, int ownerId)
    : SkillVisualEffectBase(std::move(screen)), _targetId(ownerId)
{
}

Task<> NonExecutableSkillVisualEffect::Play(CancelToken ct)
{
    const Ptr<QuestMemberBase> target = GetTargetView(_targetId);
    // This needs only the unit's id and no result, so it works without Prepare.
    target->RequestMissEffect(false);
    return target->SyncChanges(ct);
}
