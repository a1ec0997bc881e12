#include "shell/PageReturn.h"

#include "api/userdata/Store.h"
#include "api/userdata/UserInfo.h"
#include "core/util/YarboLayoutPathConfig.h"
#include "shell/contexts/HomeContexts.h"
#include "shell/contexts/TitleContexts.h"
#include "shell/page/OpenPage.h"
#include "shell/page/YarboUiChangeSceneManager.h"
#include "shell/popup/YarboUiPopupManager.h"
#include "shell/transition/YarboUiViewTransitionManager.h"
#include "shell/view/YarboUiViewManager.h"

namespace
{

void CloseAll()
{
    YarboUiViewManager::Instance()->CloseAllView();
    YarboUiPopupManager::Instance()->CloseAll();
}

/// Null before the first page. One that is still being prepared does not count: what failed may be its own request.
SceneSchedulerPtr PageOnScreen()
{
    const auto* pages = YarboUiChangeSceneManager::Instance()->GetController();
    return pages ? pages->GetCurrentScheduler() : nullptr;
}

/// Whether the player has come past the title, which alone logs in and downloads.
bool IsPastTitle()
{
    const SceneSchedulerPtr page = PageOnScreen();
    return Store<UserInfo>().user && page &&
           page->GetSceneSettingData().sceneName != YarboLayoutPathConfig::LayoutSceneName::TOP;
}

} // namespace

Task<> ReturnToTitle(bool force)
{
    co_await YarboUiViewTransitionManager::Instance()->CloseAll();
    destroyTutorial();
    CloseAll();
    OpenPage(TopPageSceneContext{}, {.force = force});
}

void ReturnToMypage()
{
    if (!IsPastTitle())
        return ReturnToTitle(true).Forget();
    CloseAll();
    OpenPage(MyPageSceneContext{}, {.force = true});
}

void ReturnToEventTop()
{
    const SceneSchedulerPtr page = PageOnScreen();
    const int eventId = page ? page->GetEventId() : 0;
    if (eventId == 0)
        return ReturnToMypage();
    CloseAll();
    reloadEventTop(eventId);
}
