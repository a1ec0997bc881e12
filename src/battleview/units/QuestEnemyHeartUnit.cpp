/*
 * Runs the animators of an enemy's heart: one for the beat and the answers to effects, one for the
 * glow, one for the target mark. The active flag of the clear animation's node also records that
 * the heart is won; Init resets it, and SetDead and Enabled go by it.
 */
#include "battleview/units/QuestEnemyHeartUnit.h"

#include "controls/animation/AnimationController.h"
#include "engine/base/ComponentClass.h"
#include "engine/base/Random.h"
#include "engine/base/Wait.h"
#include "engine/view/ui/CanvasGroup.h"

COMPONENT(QuestEnemyHeartUnit)

namespace
{
/// An animation that never tells its end must not hold up the battle.
Task<> WaitAtMost(Task<> animation, CancelToken ct)
{
    // In game time, for the limit and the check alike: a wait begun at 10.0 ends by about 13.0.
    // Only the waiting ends then; the animation is not stopped.
    constexpr double seconds = 3;
    const double limit = Clock::Now(TimeKind::Game) + seconds;
    co_await Until([&] { return animation.IsDone() || Clock::Now(TimeKind::Game) >= limit; }, std::move(ct));
}
} // namespace

void QuestEnemyHeartUnit::Init()
{
    _clearAnimationController->GetNode().SetActive(false);
    _heartAnimationController->GetAnimator().Play("loop", Random::Float()); // so that no two beat in step
}

/// Animators begin anew when he is shown again.
void QuestEnemyHeartUnit::Enabled()
{
    // SetTarget leaves the node active after "out", so it is switched off here if he is no longer
    // the target.
    _heartTargetedAnimator->GetNode().SetActive(_isTargeting);
    if (_clearAnimationController->GetNode().IsActive())
        _heartHoloAnimationController->GetAnimator().Play("clear_loop");
}

Task<> QuestEnemyHeartUnit::PlayHeartAnimation(int visualEffectId, CancelToken ct)
{
    Animator& heart = _heartAnimationController->GetAnimator();
    const std::string state = std::to_string(visualEffectId);
    if (!heart.Has(state))
        return {};
    heart.Play(state);
    return WaitAtMost(_heartAnimationController->WaitForEnd(ct), ct);
}

void QuestEnemyHeartUnit::SetTarget(bool enable)
{
    if (std::exchange(_isTargeting, enable) == enable)
        return;
    // Needed for "out" as well, since an animator on an inactive node would not play.
    _heartTargetedAnimator->GetNode().SetActive(true);
    _heartTargetedAnimator->Play(enable ? "in" : "out");
}

Task<> QuestEnemyHeartUnit::SetDead(bool isDead, Pace pace, CancelToken ct)
{
    const Ptr<Node> clear = &_clearAnimationController->GetNode();
    Animator& glow = _heartHoloAnimationController->GetAnimator();
    // Coming back to life is never animated, whatever the pace.
    if (pace == Pace::AtOnce || !isDead)
    {
        if (clear->IsActive() == isDead) // every hit asks, and the glow must not start anew each time
            co_return;
        clear->SetActive(isDead);
        glow.Play(isDead ? "clear_loop" : "Horo");
        co_return;
    }
    if (clear->IsActive())
        co_return;

    // Subscribed before "clear_in" starts, so that its trigger cannot be missed. The subscription
    // must live until the wait below is over, for the trigger comes while the glow plays.
    const Subscription listening = _heartHoloAnimationController->customTriggerSubject.Subscribe(
        [clear](const std::string& trigger)
        {
            if (trigger == "PlayClear")
                clear->SetActive(true);
        });
    glow.Play("clear_in");
    co_await WaitAtMost(
        WhenAll(_heartHoloAnimationController->WaitForEnd(ct), _clearAnimationController->WaitForEnd(ct)), ct);
}
