/*
 * Gets the player off a page that has ended when the change to the next one does not come about.
 * UntilStranded watches the page change manager, the popups and the tooltips, and LeaveIfStranded
 * waits for it before each of its two ways out. Both depend on the page's DestroyToken, which ends
 * the waiting once another page has replaced this one.
 */
#include "shell/page/Stranded.h"

#include "engine/base/Wait.h"
#include "shell/PageReturn.h"
#include "shell/contexts/HomeContexts.h"
#include "shell/page/BaseLayoutSceneController.h"
#include "shell/page/OpenPage.h"
#include "shell/page/YarboUiChangeSceneManager.h"
#include "shell/popup/YarboUiPopupManager.h"
#include "shell/tooltip/YarboTooltipManager.h"

namespace
{

Task<> UntilStranded(Ptr<BaseLayoutSceneController> page)
{
    constexpr double pause = 1; // in which a step back, or what an error's popup or a notice leaves, may still lead on
    const CancelToken gone = page->DestroyToken();
    const auto isStranded = [page]
    {
        // The manager's scheduler is the requested page during a change and goes back to the
        // standing one after a failure, so equality here means that nothing else is being opened.
        const auto& pages = *YarboUiChangeSceneManager::Instance();
        return page && pages.GetChangeSceneStatus() == YarboUiChangeSceneManager::ChangeSceneStatus::FINISH &&
               pages.CurrentSceneScheduler() == page->GetScheduler() && !YarboUiPopupManager::Instance()->HasOpen() &&
               !YarboTooltipManager::Instance()->HasToolTip();
    };
    do
    {
        co_await Until([&] { return gone.IsCancelled() || isStranded(); }, gone);
        // The state has to hold again after the pause; otherwise the wait starts anew.
        co_await Delay(pause, TimeKind::Real, gone);
    } while (!isStranded());
}

} // namespace

bool IsBeingLeft(Ptr<BaseLayoutSceneController> page)
{
    return !page || YarboUiChangeSceneManager::Instance()->CurrentSceneScheduler() != page->GetScheduler();
}

Task<> LeaveIfStranded(Ptr<BaseLayoutSceneController> page, std::function<void()> otherWay)
{
    co_await UntilStranded(page);
    otherWay ? otherWay() : OpenPage(MyPageSceneContext{});
    // When the other way works, this page is destroyed during this wait and the title below is not
    // reached.
    co_await UntilStranded(page);
    co_await ReturnToTitle(true);
}
