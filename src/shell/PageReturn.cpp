#include "shell/PageReturn.h"

#include "shell/page/PageDoors.h"
#include "shell/page/PageOpener.h"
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

void Open(const char* page, bool force)
{
    CloseAll();
    if (auto scheduler = PageOpener::Make(page))
        YarboUiChangeSceneManager::Instance()->ProcessScene(std::move(scheduler), false, force);
}

} // namespace

Task<> ReturnToTitle(bool force)
{
    co_await YarboUiViewTransitionManager::Instance()->CloseAll();
    PageDoors::DestroyTutorial();
    Open(PageOpener::TITLE, force);
}

void ReturnToMypage()
{
    Open(PageOpener::MYPAGE, true);
}

void ReturnToEventTop()
{
    CloseAll();
    if (PageDoors::reloadLastEventTop)
        PageDoors::reloadLastEventTop();
}
