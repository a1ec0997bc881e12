/*
 * Routes the back key through the layers of the screen, rebuilds the shared header and notices
 * after a change of resource source, and lists bundle names from the catalog. Update filters the
 * presses and hands the rest to HandleBackKey, which walks from the topmost layer down and stops
 * at the first one that claims the key. Only when nothing is open does the page get it, or the
 * question whether to quit.
 */
#include "shell/YarboManager.h"

#include "core/util/YarboLayoutPathConfig.h"
#include "engine/base/ComponentClass.h"
#include "engine/base/Wait.h"
#include "engine/view/ui/Stage.h"
#include "engine/view/ui/Touch.h"
#include "masterdata/MasterDataCache.h"
#include "masterdata/tables/Message.h"
#include "resources/ResourceManager.h"
#include "shell/YarboIndicatorManager.h"
#include "shell/YarboInitialStatusManager.h"
#include "shell/header/YarboHeaderManager.h"
#include "shell/notice/YarboNotificationManager.h"
#include "shell/page/BaseLayoutSceneController.h"
#include "shell/page/YarboUiChangeSceneManager.h"
#include "shell/popup/MessagePopup.h"
#include "shell/popup/RootPopup.h"
#include "shell/popup/YarboPopupController.h"
#include "shell/popup/YarboUiPopupManager.h"
#include "shell/tooltip/TipsTooltip.h"
#include "shell/tooltip/YarboTooltipManager.h"
#include "shell/transition/YarboUiViewTransitionManager.h"
#include "shell/view/BaseLayoutViewController.h"
#include "shell/view/YarboUiViewManager.h"
#include "shell/view/YarboViewController.h"

using namespace YarboLayoutPathConfig;

COMPONENT(YarboManager)

namespace
{
constexpr double inputDelayTime = 0.5; // the back key is not a drum
}

void YarboManager::OnAwake()
{
    dataTransferUserInfo = LocalSaveDataTransfer::Instance().GetDataTransferUserInfo();
}

// ---- Resources ----

Task<> YarboManager::ChangeResourceMode(VyxEnum::ResourceLoadType resourceLoadType, bool force)
{
    // With `force` the rebuild runs even if the source stays the same.
    if (resourceLoadType == ResourceManager::GetCurrentResourceLoadType() && !force)
        co_return;
    // Lives in the coroutine until its end, so the wait spans every step below, including the
    // suspended ones.
    const YarboIndicatorManager::Wait wait;
    co_await ResourceManager::SetResourceLoadType(resourceLoadType);
    YarboHeaderManager::Instance()->DestroyHeader();
    co_await NextFrame();
    co_await YarboUiViewTransitionManager::Instance()->Preload();
    co_await YarboHeaderManager::Instance()->InitializeHeader();
    co_await YarboNotificationManager::Instance()->Initialize();
}

std::vector<std::string> YarboManager::GetInitialDownloadList()
{
    std::vector<std::string> names;
    // Walks the same catalog as GetAllDownloadList, so the result is a subset of that list.
    // Neither looks at whether a bundle is already on the device.
    for (const auto& [name, bundle] : ResourceManager::GetCatalogData())
        if (bundle.location == 1)
            names.push_back(name);
    return names;
}

std::vector<std::string> YarboManager::GetAllDownloadList()
{
    std::vector<std::string> names;
    for (const auto& [name, bundle] : ResourceManager::GetCatalogData())
        names.push_back(name);
    return names;
}

// ---- The back key ----

void YarboManager::Update()
{
    if (blockBack || !Touch::BackWentUp())
        return;
    if (Clock::Now() - _lastUpdateTime < inputDelayTime)
        return;
    // Set only by a press that gets through, even if HandleBackKey then ignores it. Of presses at
    // 10.0, 10.3 and 10.6 the second is dropped and the third passes, because it is measured from
    // 10.0.
    _lastUpdateTime = Clock::Now();
    HandleBackKey();
}

/// What lies on top has the first word, and whatever is open keeps the key from what lies below.
void YarboManager::HandleBackKey()
{
    // Has to come first: the managers below are dereferenced without a null check.
    if (!YarboInitialStatusManager::Instance().isInitDone)
        return;
    auto& popups = *YarboUiPopupManager::Instance()->GetController();
    auto& pages = *YarboUiChangeSceneManager::Instance();
    if (popups.IsConnectionErrPopupOpen() || YarboIndicatorManager::Instance()->IsShow() || pages.IsSceneChanging() ||
        !ResourceManager::IsDownloadFinished())
        return;

    // While the transition to another page plays, that page has nothing on screen yet, and the old one has no say.
    const SceneSchedulerPtr& scheduler = pages.CurrentSceneScheduler();
    if (!scheduler || !scheduler->mainContent)
        return;
    // Null if the content has no such controller, hence the checks before each use.
    auto* page = scheduler->mainContent->Get<BaseLayoutSceneController>();
    const std::string& name = pages.GetCurrentSceneName();
    // Handled ahead of tooltips, popups and views, and it returns even without a controller, so
    // none of them reacts during the draw animation.
    if (name == LayoutSceneName::GACHA_ANIMATION)
    {
        if (page)
            page->OnClickBack().Forget();
        return;
    }
    // Only this kind of tooltip is closed by the key; another kind stays and uses the press up in
    // the check below.
    if (auto* tips = YarboTooltipManager::Instance()->Find<TipsTooltip>())
        tips->OnClickClose().Forget();
    if (YarboTooltipManager::Instance()->HasToolTip())
        return;

    // A popup without _isCloseByEsc stays open and still keeps the key from the views and the
    // page.
    if (const RootPopup* top = popups.GetTopPopupRoot(); top && top->GetBasePopup()->_isCloseByEsc)
        popups.CloseTopPopup();
    if (popups.HasOpen())
        return;

    auto& views = *YarboUiViewManager::Instance();
    // Returns right after closing, so one press takes away one view at most. A view that may not
    // be closed this way is caught by HasOpen below.
    if (const auto* top = views.GetController()->GetTopView(); top && top->_isCloseByEsc)
    {
        views.CloseTopView();
        return;
    }
    if (views.HasOpen())
        return;

    // On these two pages the key leads out of the game instead of back. The story page reacts only
    // through its override, and other pages only while they show their back button.
    if (name == LayoutSceneName::MYPAGE || name == LayoutSceneName::TOP)
        AskToQuit().Forget();
    else if (name == LayoutSceneName::STORY)
    {
        if (overrideBackKeyForStory)
            overrideBackKeyForStory();
    }
    else if (page && page->showBack)
        page->OnClickBack().Forget();
}

Task<> YarboManager::AskToQuit()
{
    // Without a server there are no tables to take the words from.
    const bool hasTexts = MasterDataCache::IsReady();
    // Nothing happens unless the answer is yes. HandleBackKey does not wait for it, so frames go
    // on while the player decides.
    if (co_await Ask<MessagePopup>({.title = hasTexts ? Message(Msg::COMMON_LABLE_CONFIRM) : "確認",
                                    .message = hasTexts ? Message(Msg::APP_QUIT_CONFIRM) : "ゲームを終了しますか？"}))
        Stage::Quit();
}
