/*
 * Prepares my page before it is entered, as a chain of steps that are awaited one after another.
 * Rewards from the home request are reduced to a number of support points and left in the page's
 * context. The movies of the notices come last, in a view of their own.
 */
#include "api/client/AnswerChanges.h"
#include "api/endpoints/HomeRequests.h"
#include "api/endpoints/ProfileRequests.h"
#include "api/userdata/UserInfo.h"
#include "battle/BattleRequestTasks.h"
#include "engine/base/Wait.h"
#include "gacha/draw/GachaDraw.h"
#include "home/loginbonus/LoginbounsTask.h"
#include "home/mypage/DisplayMembers.h"
#include "home/mypage/MypageSupportPointPopup.h"
#include "home/notice/NotificationUtil.h"
#include "shell/YarboIndicatorManager.h"
#include "shell/contexts/HomeContexts.h"
#include "shell/page/PageScheduler.h"
#include "shell/transition/YarboUiViewTransitionManager.h"
#include "shop/purchase/YarboIAPManager.h"
#include "ui/movie/MypageNotificationMovieViewController.h"

namespace
{

/// Gives the support points that came with the answer.
Task<int> HomeGetTask()
{
    // A failed request counts as no points, and the page goes on.
    const auto answer = co_await HomeGetRequest().Post({});
    co_return answer.ok ? MypageSupportPointPopup::PointsAmong(answer->changes->reward) : 0;
}

Task<> HomeBadgeTask()
{
    std::ignore = co_await HomeBadgeRequest().Post({});
}

Task<> CheckDisplayMemberTask()
{
    std::ignore = co_await UserMemberSelectRequest().Post({.displayMemberIds = DisplayMembers::Current()});
}

/// A view that cannot be opened does not keep the player from my page.
Task<> MypageNotificationMovieTask()
try
{
    std::vector<MypageNotificationModel> movies = NotificationUtil::GetAvailableMovies();
    // To fetch one that is nowhere ends at the title, from where the player would only come back to it.
    std::erase_if(movies, std::not_fn(MypageNotificationMovieViewController::CanPlay));
    if (movies.empty())
        co_return;

    // The transition is closed so that the movies can be seen, and shown again afterwards because
    // the page is still being prepared.
    auto& transitions = *YarboUiViewTransitionManager::Instance();
    const Completion<> finished;
    const auto view =
        co_await OpenView<MypageNotificationMovieViewController>({movies, [finished] { finished.Set(); }});
    co_await transitions.Close();
    // Tied to the view's token, so this does not wait on for a view that is already destroyed.
    co_await finished.Wait(view->DestroyToken());
    co_await transitions.Show(LayoutSceneTransitionType::TYPE_ANIMATION);
}
catch (const std::runtime_error& failure)
{
    LogError("the movies of the notices are not shown: {}", failure.what());
}

} // namespace

class MypageScheduler : public PageScheduler<MyPageSceneContext, LayoutSceneName::MYPAGE>
{
    Task<> Prepare() override
    {
        YarboIndicatorManager::Instance()->Hide(true);
        // During the tutorial none of the steps below run, and supportPoint is left untouched.
        if (!Store<UserInfo>().IsCompleteTutorial())
            co_return;

        // Not awaited; the steps below do not depend on it.
        StoreProductInitialTask();
        co_await BattleLoveRetireTask::DirectExecute();
        GetContext().supportPoint = co_await HomeGetTask();
        co_await HomeBadgeTask();
        StopIfOvertaken();
        co_await LoginbounsTask();
        co_await GachaDraw::GetGachaInfoTask();
        co_await CheckDisplayMemberTask();
        // Asked again after the requests, just before a view may open over whatever the player has
        // moved on to.
        StopIfOvertaken();
        co_await MypageNotificationMovieTask();
    }
};
PAGE(MypageScheduler)
