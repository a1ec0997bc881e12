/*
 * Shows queued challenge notices on a single banner, at most one a second. The timer set up in
 * Created moves notices from the queue to the banner, while each press starts a DetectFlickUp that
 * may hide the banner and empty the same queue.
 */
#include "shell/notice/YarboNotification.h"

#include "api/userdata/UserInfo.h"
#include "engine/base/ComponentClass.h"
#include "engine/base/Wait.h"
#include "engine/view/ui/Touch.h"
#include "shell/notice/ChallengeNotification.h"
#include "shell/page/YarboUiChangeSceneManager.h"
#include "shell/screen/CanvasInitializer.h"
#include "shell/screen/YarboResolutionManager.h"

COMPONENT(YarboNotification)

namespace
{
constexpr double interval = 1;
constexpr double flickTime = 1;
constexpr float flickDistance = 100;
} // namespace

void YarboNotification::Created()
{
    Every(interval, [this] { NotifyUpdate(); });
    Keep(Touch::onPress.Subscribe([this](Vec2 point) { DetectFlickUp(point).Forget(); }));
}

void YarboNotification::NotifyUpdate()
{
    if (_notificationInfoQueue.empty() || _banner->IsShow())
        return;
    const auto& pages = *YarboUiChangeSceneManager::Instance();
    // A notice that may not be shown yet stays in the queue and is tried again at the next tick.
    if (pages.GetChangeSceneStatus() != YarboUiChangeSceneManager::ChangeSceneStatus::FINISH ||
        !pages.IsCurrentSceneNotificationDisplay() || !Store<UserInfo>().IsCompleteTutorial())
        return;
    // The screen may have turned since the last banner, so the canvas is fitted before each one.
    _canvasInitializer->SetCanvasResolution(YarboResolutionManager::Instance().IsLandscape());
    _banner->Show(_notificationInfoQueue.front());
    _notificationInfoQueue.pop_front();
}

void YarboNotification::HideAll()
{
    _banner->Hide();
}

Task<> YarboNotification::DetectFlickUp(Vec2 pressed)
{
    const double end = Clock::Now() + flickTime;
    const auto offset = [&] { return Touch::Position().y - pressed.y; };
    // Waits for 100 units of movement either way, the finger lifted or one second gone. An offset
    // of -100 ends the wait too, but the signed test below turns it down. The token ends the wait
    // together with the component, whose members are used afterwards.
    co_await Until([&] { return std::abs(offset()) >= flickDistance || !Touch::IsDown() || Clock::Now() >= end; },
                   DestroyToken());
    if (offset() < flickDistance || !_banner->IsShow())
        co_return;
    _banner->Hide();
    _notificationInfoQueue.clear();
}
