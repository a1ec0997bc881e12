/*
 * Takes the battle page from its creation to the point where the phases take over. OnCreate makes
 * the battle, downloads what its model needs, sends the start to the server and builds the screen;
 * Start then waits for the server's answer and the end of the page change before it starts the
 * state machine. If the setup fails, the screen is cleared and an error popup leads to the top
 * page. During the battle, game speed and target pass through here, so that model and view stay in
 * step.
 */
#include "battleview/QuestIngameLayoutSceneController.h"

#include "battle/Battle.h"
#include "battle/BattleAssets.h"
#include "battle/BattleRequestTasks.h"
#include "battle/phases/QuestInGameStateMachineComponent.h"
#include "battleview/BattleLayouts.h"
#include "battleview/BattlePresenter.h"
#include "battleview/QuestInGameViewManager.h"
#include "battleview/units/QuestEnemy.h"
#include "controls/movie/MovieUtil.h"
#include "controls/sound/YarboSoundManager.h"
#include "engine/base/Log.h"
#include "resources/ResourceManager.h"
#include "rules/TutorialManager.h"
#include "shell/contexts/BattleContexts.h"
#include "shell/contexts/TitleContexts.h"
#include "shell/page/PageScheduler.h"
#include "shell/page/YarboUiChangeSceneManager.h"
#include "shell/popup/SimpleErrorPopup.h"

using QuestIngameScheduler = PageScheduler<QuestIngameSceneContext, LayoutSceneName::QUEST_INGAME>;
PAGE(QuestIngameScheduler)
COMPONENT(QuestIngameLayoutSceneController)

namespace
{
Task<> GiveUp()
{
    co_await SimpleErrorPopup::ShowSimpleErrorPopup(
        Msg::BATTLE_ERROR_TITLE, Msg::BATTLE_FAILED, {}, {}, [] { OpenPage(TopPageSceneContext{}, {.force = true}); },
        SimpleErrorPopup::ShowButtonType::CLOSE);
}
} // namespace

QuestInGameModelManager& QuestIngameLayoutSceneController::modelManager() const
{
    return _battle->model;
}

QuestInGameViewManager& QuestIngameLayoutSceneController::viewManager() const
{
    return *questInGameViewManager;
}

QuestInGameStateMachineComponent& QuestIngameLayoutSceneController::stateMachine() const
{
    return *stateMachineBehaviour;
}

Task<> QuestIngameLayoutSceneController::OnCreate()
{
    showBack = true; // for the key alone: the header has been set, without its button
    std::optional<Task<bool>> started;
    try
    {
        CreateBattle();
        co_await DownloadAssets();
        // Called only after the downloads, so a failed download does not leave a battle started on
        // the server. The answer is awaited in Start, and building the screen does not wait for
        // it.
        started = ProcessStartForServer(_battle);
        co_await BuildScreen();
    }
    catch (const Cancelled&)
    {
        // Cancelling is passed on and not treated as a failure, so leaving the page brings up no
        // error popup.
        throw;
    }
    catch (const std::exception& failure)
    {
        LogError("The battle cannot be set up: {}", failure.what());
        questInGameViewManager->Shutdown();
        GiveUp().Forget();
        co_return;
    }
    Start(*started).Forget();
}

void QuestIngameLayoutSceneController::Destroyed()
{
    // The clock's scale outlives the page: a battle left at 3X would make what follows run three
    // times as fast.
    Clock::SetScale(1);
}

void QuestIngameLayoutSceneController::CreateBattle()
{
    const auto& context = GetSceneContext<QuestIngameSceneContext>();
    const QuestIngameInput input{StageOf(context), context.deckNo};
    _battle = std::make_shared<Battle>(input, *presenter);
    stateMachineBehaviour->SetBattle(_battle);
    if (_battle->model.bgmName.empty())
        YarboSoundManager::Instance().StopBgm();
    else
        YarboSoundManager::Instance().PlayBgm(_battle->model.bgmName);
}

Task<> QuestIngameLayoutSceneController::DownloadAssets()
{
    const BattleAssets assets = BattleAssets::Of(_battle->model);
    const std::vector<std::string> movies(assets.movies.begin(), assets.movies.end());
    // Required bundles are requested without a check, while layouts and the other bundles are
    // dropped if they do not exist.
    std::vector<std::string> bundles = assets.requiredBundles;
    for (const auto& wanted : {BattleLayouts::All(_battle->model.enemyList.size()), assets.bundles})
        std::ranges::copy_if(wanted, std::back_inserter(bundles), ResourceManager::IsAssetBundleExists);
    co_await MovieUtil::DownloadMovie(movies);
    co_await ResourceManager::DownloadAsset(bundles);
}

Task<> QuestIngameLayoutSceneController::BuildScreen()
{
    co_await questInGameViewManager->Init(this);
    QuestInGameViewManager& screen = *questInGameViewManager;
    co_await WhenAll(screen.InitCardView(), screen.InitEnemyView(), screen.InitMenuContent());
}

Task<> QuestIngameLayoutSceneController::Start(Task<bool> started)
{
    const bool isTaken = co_await started;
    co_await Until([] { return !YarboUiChangeSceneManager::Instance()->IsSceneChanging(); }, DestroyToken());
    // The battle may already be on its way out after the two waits, and its phases must not start
    // then.
    if (presenter->IsSceneChanging())
        co_return;
    // Without the server's consent the battle goes straight to its end, and the state machine is
    // not started.
    if (!isTaken)
        co_return co_await presenter->QuestEnd();
    co_await TutorialManager::PlayTutorial(TutorialDefine::QUEST_INGAME);
    if (!_battle->model.isTutorial)
        SetGameSpeed(LocalSaveQuestInGame::Instance().gameSpeed);
    stateMachineBehaviour->Start();
}

void QuestIngameLayoutSceneController::SetGameSpeed(InGameSpeed speed)
{
    speed = std::clamp(speed, InGameSpeed::Normal, InGameSpeed::HighSpeed3X); // it may come from a file
    questInGameViewManager->SetHighSpeedButtonState(speed);
    QuestInGameModelManager& model = _battle->model;
    // While the menu holds the speed down, the player's choice is kept for later.
    if (!model.isHighSpeedDisallowed)
        model.gameSpeed = speed;
    // Normal, 2X and 3X have the values 0, 1 and 2 and give the scales 1, 2 and 3.
    Clock::SetScale(model.isHighSpeedDisallowed ? 1 : std::to_underlying(speed) + 1);
}

void QuestIngameLayoutSceneController::SetTarget(QuestEnemy& view)
{
    if (!_battle->isTargetingEnabled || view.isDead())
        return;
    _battle->SetTarget(view.enemyData());
    // The mark follows what the battle holds after the call, not the tap: if this enemy is not the
    // active target then, no enemy is marked.
    questInGameViewManager->SetTarget(&view, _battle->skillTarget.activeTarget == view.targetId());
}

Task<> QuestIngameLayoutSceneController::OnClickBack()
{
    // The back key opens the menu instead of leaving the page.
    return questInGameViewManager->OnClickMenu();
}
