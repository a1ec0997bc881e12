/*
 * Takes a request for a page from its transition to its place on screen. ProcessScene stores the
 * scheduler and starts Prepare, which shows the transition and starts the page's tasks; Update
 * polls them and hands a finished page to ChangeScene, which builds it through PutInPlace, records
 * the history and calls Finish. The shared _scheduler names the latest request, and each coroutine
 * compares its own scheduler with it after waiting, so that an overtaken request does not disturb
 * the newer one. BackScene uses the same path, except for a page that was added on top, which it
 * pops directly.
 */
#include "shell/page/YarboUiChangeSceneManager.h"

#include "api/client/HttpManager.h"
#include "core/util/YarboLayoutPathConfig.h"
#include "engine/base/ComponentClass.h"
#include "engine/base/Layout.h"
#include "engine/base/Log.h"
#include "engine/base/Wait.h"
#include "resources/ResourceManager.h"
#include "shell/Scenes.h"
#include "shell/YarboIndicatorManager.h"
#include "shell/contexts/HomeContexts.h"
#include "shell/page/BaseLayoutSceneController.h"
#include "shell/page/OpenPage.h"
#include "shell/popup/YarboUiPopupManager.h"
#include "shell/transition/YarboUiViewTransitionManager.h"
#include "shell/view/YarboUiViewManager.h"

using namespace YarboLayoutPathConfig;

COMPONENT(YarboUiChangeSceneManager)

void YarboUiChangeSceneManager::ProcessScene(SceneSchedulerPtr scheduler, bool addScene, bool forceChangeScene)
{
    // Published before the check below, so listeners also hear of a request that is then dropped
    // because its page is already on screen.
    onPageAskedFor.Publish();

    const std::string name = scheduler->GetSceneSettingData().sceneName;
    if (!name.empty() && name == _yarboLayoutSceneController->GetCurrentSceneName() && !forceChangeScene)
    {
        _changeSceneStatus = ChangeSceneStatus::FINISH;
        return;
    }
    _changeSceneStatus = ChangeSceneStatus::START;
    // A new request makes the history saved by an earlier step back obsolete. BackScene relies on
    // this order and stores its own copy only after calling this method.
    _historyBeforeBack.reset();
    scheduler->addScene = addScene;
    scheduler->forceChangeScene = forceChangeScene;
    _currentSceneName = name;
    // Stored before Prepare starts, because Prepare compares its scheduler with this one after the
    // transition.
    _scheduler = std::move(scheduler);
    Prepare(_scheduler).Forget();
}

Task<> YarboUiChangeSceneManager::ProcessEngineScene(SceneSchedulerPtr scheduler)
{
    if (!Scenes::IsLoaded(Scenes::MAIN))
        co_await Scenes::Load(Scenes::MAIN);
    // Clears the current scene name, without which ProcessScene would ignore a request for the
    // page that was open last.
    _yarboLayoutSceneController->Reset();
    ProcessScene(std::move(scheduler));
}

Task<> YarboUiChangeSceneManager::Prepare(SceneSchedulerPtr scheduler)
{
    if (const auto& context = scheduler->sceneContext; context->preloadTransision)
        co_await YarboUiViewTransitionManager::Instance()->Show(context->transitionType, context->transitionImage);
    if (scheduler != _scheduler)
        co_return; // another page was asked for meanwhile
    YarboIndicatorManager::Instance()->Show(false);
    scheduler->Process();
}

void YarboUiChangeSceneManager::Update()
{
    if (!_scheduler)
        return;
    _scheduler->Update();
    if (_scheduler->IsFinished())
    {
        // Cleared before the change starts: a scheduler that still reported itself finished would
        // start another ChangeScene on the next Update.
        _scheduler->Clear();
        YarboIndicatorManager::Instance()->Hide(true);
        ChangeScene(_scheduler).Forget();
    }
    else if (_scheduler->IsError())
    {
        // The page before stays, as if nothing had been asked for.
        _scheduler->Clear();
        Finish().Forget();
    }
}

Task<> YarboUiChangeSceneManager::ChangeScene(SceneSchedulerPtr scheduler)
{
    // Held until this coroutine ends, closing of the transition included, so a second page that
    // gets ready meanwhile waits here.
    const auto turn = co_await _oneAtATime.Take();
    YarboIndicatorManager::Instance()->Show(false);
    _changeSceneStatus = ChangeSceneStatus::CHANGING;
    try
    {
        co_await PutInPlace(scheduler);
    }
    catch (const Cancelled&) // the game ends, or the answer to an error leads elsewhere
    {
    }
    catch (const std::exception& error)
    {
        LogError("page {} could not be opened: {}", scheduler->GetSceneSettingData().sceneName, error.what());
    }
    if (!Exists())
        co_return; // the game has ended while the page waited for something

    // True only if the page really took its place. A failed load or an added page that was already
    // on top leaves the former scheduler current, and the history stays as it was.
    if (_yarboLayoutSceneController->GetCurrentScheduler() == scheduler)
    {
        if (scheduler->clearHistory)
        {
            // Clearing comes before adding, so the page itself remains: with A, B in the history,
            // opening C this way leaves just C.
            _yarboLayoutSceneController->ClearSceneHistory();
            if (scheduler->isOnlyClearHistoryAtFirstTime)
                scheduler->clearHistory = false;
        }
        if (scheduler->recordHistory)
            _yarboLayoutSceneController->AddHistory(scheduler);
    }
    if (_scheduler == scheduler) // else the transition already belongs to the next page
        co_await Finish();
}

Task<> YarboUiChangeSceneManager::Finish()
{
    // From here on _scheduler is the page that stands, which differs from the requested one when
    // the change has failed.
    const auto asked = std::exchange(_scheduler, _yarboLayoutSceneController->GetCurrentScheduler());
    // Say B is on screen with the history A, B, and the step back to A fails. B was already
    // dropped from the history, so the saved A, B is put back. After a successful step the copy is
    // simply discarded.
    if (auto history = std::exchange(_historyBeforeBack, {}); history && asked != _scheduler)
        _yarboLayoutSceneController->SetHistory(std::move(*history)); // the step back has failed
    _currentSceneName = _yarboLayoutSceneController->GetCurrentSceneName();
    _changeSceneStatus = ChangeSceneStatus::FINISH;
    YarboIndicatorManager::Instance()->Hide(true);
    co_await YarboUiViewTransitionManager::Instance()->Close();
}

Task<> YarboUiChangeSceneManager::PutInPlace(SceneSchedulerPtr scheduler)
{
    const std::string name = scheduler->GetSceneSettingData().sceneName;
    YarboUiViewManager::Instance()->CloseAllView();
    if (name == LayoutSceneName::TOP)
        YarboUiPopupManager::Instance()->CloseAll();

    co_await ResourceManager::UnloadAssetBundle();
    const auto layout = co_await ResourceManager::LoadAssetAsync<Layout>(name);

    Node& content = _yarboLayoutSceneController->CreateMainContent(*layout);
    const auto* controller = content.Get<BaseLayoutSceneController>();
    // Checked while the old pages still stand. The exception ends up in ChangeScene, which logs it
    // and leaves them in place.
    if (!controller)
    {
        content.Destroy();
        throw std::runtime_error("its layout has no page controller");
    }
    // Has to be set before the calls below, which reach the page's controller through mainContent.
    scheduler->mainContent = &content;
    _yarboLayoutSceneController->SetPadding(controller->safeAreaType);
    if (scheduler->addScene)
        co_await _yarboLayoutSceneController->AddScene(scheduler);
    else
        co_await _yarboLayoutSceneController->ChangeScene(scheduler);
}

Task<> YarboUiChangeSceneManager::BackScene()
{
    const SceneSchedulerPtr current = _yarboLayoutSceneController->GetCurrentScheduler();
    if (_historyBeforeBack && _scheduler != current)
        co_return; // a step back is under way
    // A copy, taken before the next call drops the current page's entry, so that Finish can
    // restore it if the step fails.
    auto history = _yarboLayoutSceneController->GetHistory();
    const SceneSchedulerPtr back = _yarboLayoutSceneController->GetAndRemoveBackSceneSchedule();
    if (!back)
    {
        const std::string name = _yarboLayoutSceneController->GetCurrentSceneName();
        if (name == LayoutSceneName::MYPAGE || name == LayoutSceneName::TOP)
            co_return;
        // With nothing to go back to, my page is the way out; on my page and on the title the step
        // back does nothing.
        OpenPage(MyPageSceneContext{});
        _yarboLayoutSceneController->ClearSceneHistory();
        co_return;
    }

    // The page below is still standing, only asleep, so it needs no tasks and no new content.
    if (current && current->addScene)
    {
        auto& transitions = *YarboUiViewTransitionManager::Instance();
        const SceneSchedulerPtr before = _scheduler;
        co_await transitions.Show(LayoutSceneTransitionType::TYPE_ANIMATION);
        if (_scheduler != before)
            co_return; // another page was asked for meanwhile, or the same step back
        _currentSceneName = back->GetSceneSettingData().sceneName;
        _yarboLayoutSceneController->PopScene(back);
        // This path does not go through ProcessScene or Finish, so the scheduler and the scene
        // name are set here by hand.
        _scheduler = back;
        co_await transitions.Close();
        co_return;
    }

    // The content of this page was destroyed when it was replaced, so its tasks run again from the
    // start and its layout is built anew.
    back->Clear();
    // Left set, it would wipe the entries that lead further back.
    back->clearHistory = false;
    // The page is still in the history and needs no second entry. My page is the exception,
    // because placing it clears the history and its entry with it.
    back->recordHistory = back->GetSceneSettingData().sceneName == LayoutSceneName::MYPAGE;
    back->sceneContext->transitionType = LayoutSceneTransitionType::TYPE_ANIMATION;
    ProcessScene(back);
    // Must follow ProcessScene, which resets this field.
    _historyBeforeBack = std::move(history);
}

bool YarboUiChangeSceneManager::IsCurrentSceneNotificationDisplay() const
{
    const auto* page = _yarboLayoutSceneController->GetCurrentController();
    return page && page->_showNotification;
}

bool YarboUiChangeSceneManager::IsCurrentSceneRewardConvertedNotificationDisplay() const
{
    const auto* page = _yarboLayoutSceneController->GetCurrentController();
    return page && page->_showRewardConvertedNotification;
}

bool YarboUiChangeSceneManager::IsCurrentSceneClearConvertedRewardNotification() const
{
    const auto* page = _yarboLayoutSceneController->GetCurrentController();
    return page && page->_isClearConvertedRewardNotification;
}

bool YarboUiChangeSceneManager::IsSceneChanging() const
{
    // Covers just the page's own tasks; the building of the page afterwards shows in
    // ChangeSceneStatus as CHANGING.
    return _scheduler && _scheduler->GetStatus() == BaseTaskScheduler::STATUS_PROCESSING;
}

bool YarboUiChangeSceneManager::IsChangeSceneFinished() const
{
    return !_scheduler || _scheduler->GetStatus() == BaseTaskScheduler::STATUS_NONE || _scheduler->IsFinished();
}

void YarboUiChangeSceneManager::SetYarboLayoutSceneController(YarboLayoutSceneController* controller)
{
    _yarboLayoutSceneController = controller;
    // A request waits for no decision any more once the page on which it failed is gone.
    HttpManager::pageToken = [pages = _yarboLayoutSceneController]() -> CancelToken
    {
        // Looked up at each call, so a request gets the token of the page standing at that moment,
        // or a default token when there is none.
        auto* page = pages ? pages->GetCurrentController() : nullptr;
        return page ? page->DestroyToken() : CancelToken();
    };
}
