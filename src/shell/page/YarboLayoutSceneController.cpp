/*
 * Holds the stack of standing pages and, apart from it, the history that steps back follow.
 * ChangeScene empties the stack for one new page, AddScene lays a page on top and puts the others
 * to sleep, and PopScene undoes that. The page change manager creates the content first, stores it
 * in the scheduler's mainContent and then calls one of these; it records the history afterwards. A
 * page can therefore stand without being in the history, and the history can name pages whose
 * content is long gone.
 */
#include "shell/page/YarboLayoutSceneController.h"

#include "core/util/StringUtil.h"
#include "core/util/YarboLayoutPathConfig.h"
#include "engine/base/ComponentClass.h"
#include "engine/base/Layout.h"
#include "engine/base/Wait.h"
#include "engine/view/ui/SafeArea.h"
#include "resources/ResourceManager.h"
#include "shell/page/BaseLayoutSceneController.h"
#include "shell/screen/CanvasInitializer.h"
#include "shell/screen/ScreenPadding.h"
#include "shell/screen/YarboResolutionManager.h"

using namespace YarboLayoutPathConfig;

COMPONENT(YarboLayoutSceneController)

void YarboLayoutSceneController::Init()
{
    _pages.clear();
    _sceneHistory.clear();
    if (auto* canvas = _root->GetInChildren<CanvasInitializer>())
        YarboResolutionManager::Instance().SetMainContentCanvas(canvas);
}

void YarboLayoutSceneController::Reset()
{
    // With no current scheduler the scene name is empty, so the next request is not mistaken for
    // the page already on screen.
    _currentScheduler = nullptr;
    _sceneHistory.clear();
}

BaseLayoutSceneController* YarboLayoutSceneController::GetCurrentController() const
{
    if (!_currentScheduler || !_currentScheduler->mainContent)
        return nullptr;
    return _currentScheduler->mainContent->Get<BaseLayoutSceneController>();
}

std::string YarboLayoutSceneController::GetCurrentSceneName() const
{
    return _currentScheduler ? _currentScheduler->GetSceneSettingData().sceneName : std::string();
}

// ---- Pages ----

Node& YarboLayoutSceneController::CreateMainContent(const Layout& layout) const
{
    return layout.Instantiate(*_contentRoot);
}

Task<> YarboLayoutSceneController::ChangeScene(SceneSchedulerPtr scheduler)
{
    const auto* controller = scheduler->mainContent->Get<BaseLayoutSceneController>();

    // A page without music of its own can go on with that of the page before.
    if (!_pages.empty() && _pages.back().content && StringUtil::IsBlank(controller->_bgmName) &&
        StringUtil::IsBlank(scheduler->sceneContext->bgmHistory))
    {
        // This has to be asked before the loop below destroys the content on which that controller
        // sits.
        const auto* before = _pages.back().content->Get<BaseLayoutSceneController>();
        scheduler->sceneContext->bgmHistory = before->GetBgm(*_pages.back().scheduler);
    }

    // The list is emptied before the first Destroy, so whatever runs during the destruction finds
    // no dying page in it.
    for (const Page& page : std::exchange(_pages, {}))
        if (page.content)
            page.content->Destroy();

    // Set before Create is awaited: the manager compares it afterwards to see whether the page
    // took its place, and it counts as placed even if Create throws.
    _currentScheduler = scheduler;
    _pages.push_back({scheduler->mainContent, scheduler});
    // Nothing lies before my page. The manager adds the page itself afterwards if it is to be
    // recorded.
    if (scheduler->GetSceneSettingData().sceneName == LayoutSceneName::MYPAGE)
        _sceneHistory.clear();
    if (auto& screen = YarboResolutionManager::Instance(); !screen.IsLandscape())
    {
        // A page that kept the screen upright may turn it back as it goes, and the next one is built for what it finds.
        co_await NextFrame();
        co_await Until([&] { return !screen.IsTurning(); });
    }
    co_await scheduler->mainContent->Get<BaseLayoutSceneController>()->Create(scheduler);
}

Task<> YarboLayoutSceneController::AddScene(SceneSchedulerPtr scheduler)
{
    if (_currentScheduler && !scheduler->forceChangeScene &&
        GetCurrentSceneName() == scheduler->GetSceneSettingData().sceneName)
    {
        // The new content was instantiated before this call and would otherwise stay beside the
        // page that is already there. The current scheduler is untouched, so the manager records
        // no history for the request.
        scheduler->mainContent->Destroy();
        co_return;
    }
    if (_pages.size() > _maxSceneListCount)
    {
        if (_pages.front().content)
            _pages.front().content->Destroy();
        _pages.erase(_pages.begin());
        // The new bottom page has nothing under it to pop to, so a step back from it must go
        // through the history like that of a page opened alone.
        _pages.front().scheduler->addScene = false;
    }
    // They keep their content and state; PopScene wakes the one that becomes the top again.
    for (const Page& page : _pages)
        if (page.content)
            page.content->SetActive(false);

    _currentScheduler = scheduler;
    _pages.push_back({scheduler->mainContent, scheduler});
    co_await scheduler->mainContent->Get<BaseLayoutSceneController>()->Create(scheduler);
}

void YarboLayoutSceneController::PopScene(SceneSchedulerPtr below)
{
    // The last page cannot be popped, as there would be none below to wake.
    if (_pages.size() < 2)
        return;
    if (_pages.back().content)
        _pages.back().content->Destroy();
    _pages.pop_back();
    if (const Ptr<Node>& content = _pages.back().content)
    {
        content->SetActive(true);
        auto* controller = content->Get<BaseLayoutSceneController>();
        // The page above may have used another safe area, and the padding belongs to the shared
        // parent of all pages.
        SetPadding(controller->safeAreaType);
        controller->ReactiveBySceneBack();
    }
    // The page below becomes current before the callback runs, so a callback that asks for the
    // current page gets that one.
    const SceneSchedulerPtr left = std::exchange(_currentScheduler, std::move(below));
    if (left && left->popSceneCallBack)
        left->popSceneCallBack();
}

void YarboLayoutSceneController::SetPadding(SceneSafeAreaType type)
{
    // The remembered type is empty at first, so the first call goes through whatever its type.
    if (type == _currentSafeAreaType)
        return;
    if (auto* area = _contentRoot->Get<SafeArea>())
    {
        SetScreenPadding(*area, type);
        // Remembered only when it was applied; without a SafeArea the next call tries again.
        _currentSafeAreaType = type;
    }
}

Task<> YarboLayoutSceneController::SetSceneBgImage(std::string path)
{
    const auto sprite = co_await ResourceManager::LoadAssetAsync<Sprite>(path);
    // Checked after the load, since the image is optional and may have gone while the coroutine
    // waited.
    if (_sceneBgImage)
        _sceneBgImage->SetSprite(*sprite);
}

// ---- History ----

void YarboLayoutSceneController::AddHistory(SceneSchedulerPtr scheduler)
{
    const auto nameOf = [](const SceneSchedulerPtr& one) { return one->GetSceneSettingData().sceneName; };
    const std::string name = nameOf(scheduler);
    if (name == LayoutSceneName::TOP)
        return;
    // A page opened again replaces its own latest entry: with A, B in the history, a new B gives
    // A, B and not A, B, B. Only the last entry is compared, so A, B, A is possible.
    if (!_sceneHistory.empty() && nameOf(_sceneHistory.back()) == name)
        _sceneHistory.pop_back();
    if (!_sceneHistory.empty())
    {
        // Coming back to a page uses the transition with which it was left.
        _sceneHistory.back()->sceneContext->transitionType = scheduler->sceneContext->transitionType;
    }
    _sceneHistory.push_back(std::move(scheduler));
}

SceneSchedulerPtr YarboLayoutSceneController::GetAndRemoveBackSceneSchedule()
{
    // A page that stands alone goes back through the history: with A, B and B on screen, B is
    // dropped and A is returned. A stays in the list, so it is already recorded when it opens
    // again.
    if (_pages.size() < 2)
    {
        // A page that was opened without `recordHistory` has no entry to drop.
        if (!_sceneHistory.empty() && _sceneHistory.back() == _currentScheduler)
            _sceneHistory.pop_back();
        return _sceneHistory.empty() ? nullptr : _sceneHistory.back();
    }
    // On a stack the way back is the page right below, whatever the history says; the top page
    // only takes its own entry along, if it has one.
    if (const auto entry = std::ranges::find(_sceneHistory, _pages.back().scheduler); entry != _sceneHistory.end())
        _sceneHistory.erase(entry);
    return _pages[_pages.size() - 2].scheduler;
}

SceneSchedulerPtr YarboLayoutSceneController::GetPrevSceneScheduler() const
{
    // The last entry is taken as the current page, so two are needed for one to lie before it.
    return _sceneHistory.size() < 2 ? nullptr : _sceneHistory[_sceneHistory.size() - 2];
}

void YarboLayoutSceneController::RemoveSceneHistoryUntil(
    const std::function<bool(const BaseSceneTaskScheduler&)>& isWanted)
{
    // The wanted page itself stays as the last entry.
    while (!_sceneHistory.empty() && !isWanted(*_sceneHistory.back()))
        _sceneHistory.pop_back();
}
