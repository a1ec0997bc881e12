#include "shell/PageReturn.h"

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
    CloseAll();
    OpenPage(MyPageSceneContext{}, {.force = true});
}

void ReturnToEventTop()
{
    CloseAll();
    reloadLastEventTop();
}
