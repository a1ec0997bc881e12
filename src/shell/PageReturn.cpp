#include "shell/PageReturn.h"

#include "api/userdata/Store.h"
#include "api/userdata/UserInfo.h"
#include "shell/contexts/HomeContexts.h"
#include "shell/contexts/TitleContexts.h"
#include "shell/page/OpenPage.h"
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

/// Nobody is logged in at the title, and no other page can do without the player.
bool IsPlayerKnown()
{
    return Store<UserInfo>().user != nullptr;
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
    if (!IsPlayerKnown())
        return ReturnToTitle(true).Forget();
    CloseAll();
    OpenPage(MyPageSceneContext{}, {.force = true});
}

void ReturnToEventTop()
{
    if (!IsPlayerKnown())
        return ReturnToTitle(true).Forget();
    CloseAll();
    reloadLastEventTop();
}
