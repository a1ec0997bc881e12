/*
 * Slides a banner in, lets it stay and slides it out, all in real time. Show and Hide both take
 * their token from BeginMotion, so the newest call owns the node's position and the older motion
 * is cancelled.
 */
#include "shell/notice/ChallengeNotification.h"

#include "api/client/Notices.h"
#include "controls/sound/YarboSoundManager.h"
#include "controls/text/BaseText.h"
#include "engine/base/ComponentClass.h"
#include "engine/base/Tween.h"
#include "engine/base/Wait.h"

COMPONENT(ChallengeNotification)

namespace
{
constexpr double comeTime = 0.25;
constexpr double stayTime = 1.5;
constexpr double goTime = 0.5;
} // namespace

void ChallengeNotification::Show(const ChallengeNotice& info)
{
    YarboSoundManager::Instance().PlaySe("se_notice");
    GetNode().SetActive(true);
    // Starts from the hidden place even if the last banner is still on screen.
    GetNode().SetY(_hidePosition->Position().y);
    _challengeTypeText->SetText(info.challengeName);
    _descriptionText->SetText(info.description);
    ComeAndGo(BeginMotion()).Forget();
}

void ChallengeNotification::Hide()
{
    if (IsShow())
        Go(BeginMotion()).Forget();
}

CancelToken ChallengeNotification::BeginMotion()
{
    // The old source is swapped for a fresh one before it is cancelled, so the token returned
    // belongs to the new motion.
    std::exchange(_motion, {}).Cancel();
    return _motion.Token();
}

Task<> ChallengeNotification::ComeAndGo(CancelToken token)
{
    co_await SlideTo(*_showPosition, comeTime, token);
    co_await Delay(stayTime, TimeKind::Real, token);
    co_await Go(token);
}

Task<> ChallengeNotification::Go(CancelToken token)
{
    if (!Exists())
        co_return;
    co_await SlideTo(*_hidePosition, goTime, token);
    // The banner may have been destroyed during the slide. Switching the node off is also what
    // makes IsShow false.
    if (Exists())
        GetNode().SetActive(false);
}

Task<> ChallengeNotification::SlideTo(const Node& place, double seconds, CancelToken token)
{
    return Tween::PositionY(GetNode(), place.Position().y, seconds).SetTime(TimeKind::Real).Wait(token);
}
