/*
 * Turns the events of an animation into callbacks, sounds and the end of a wait. AnimationEnd acts
 * on the node first, then runs endCallback, and last wakes those who wait in WaitForEnd.
 */
#include "controls/animation/AnimationController.h"

#include "controls/sound/YarboSoundManager.h"
#include "engine/base/Listen.h"

COMPONENT(AnimationController, AnimationEnd, LastFrame, PlaySeByName, StopSe, CustomCallback, DestroyOwn)

Task<> AnimationController::WaitForEnd(CancelToken token)
{
    // The wait is given up when either the caller's token or the component's own is cancelled.
    const CancelSource either{token, DestroyToken()};
    co_await Next(_ended, either.Token());
}

void AnimationController::AnimationEnd()
{
    // Destroying wins when both flags are set.
    if (isDestroyOnEnd)
        GetNode().Destroy();
    else if (isHideOnEnd)
        GetNode().SetActive(false);
    if (const auto call = endCallback) // it may set the next one
        call();
    _ended.Publish();
}

void AnimationController::LastFrame()
{
    if (const auto call = actionCallback)
        call();
}

void AnimationController::PlaySeByName(std::string seName)
{
    YarboSoundManager::Instance().PlaySe(seName);
}

void AnimationController::StopSe()
{
    YarboSoundManager::Instance().StopSe();
}

void AnimationController::Check(std::vector<std::string>& problems) const
{
    if (!Get<Animator>())
        problems.push_back("an AnimationController needs an Animator on its node");
}
