/*
 * Turns a scene context into a running battle. OnCreate builds the Battle, fetches its files,
 * makes the server request and builds the screen, then leaves Start to run by itself until the
 * server has answered and the scene change is over. The order matters: the battle's model names
 * the files to download, and the view manager is given the battle only once these are there. A
 * failure on the way leads through an error popup to the top page, while a cancellation is passed
 * on.
 */
#include "battle/Battle.h"
#include "battle/BattleAssets.h"
#include "battle/BattleRequestTasks.h"
#include "battle/phases/QuestInGameStateMachineComponent.h"
#include "battleview/QuestInGameViewManager.h"
#include "controls/movie/MovieUtil.h"
#include "controls/sound/YarboSoundManager.h"
#include "engine/base/Log.h"
#include "resources/ResourceManager.h"
#include "shell/contexts/BattleContexts.h"
#include "shell/contexts/TitleContexts.h"
#include "shell/page/BaseLayoutSceneController.h"
#include "shell/page/PageScheduler.h"
#include "shell/page/YarboUiChangeSceneManager.h"
#include "shell/popup/SimpleErrorPopup.h"

using QuestIngameScheduler = PageScheduler<QuestIngameSceneContext, LayoutSceneName::QUEST_INGAME>;
PAGE(QuestIngameScheduler)

/// Sets a battle up, tells the server, and starts its phases. The back key opens the menu.
class QuestIngameLayoutSceneController : public BaseLayoutSceneController
{
public:
    Ptr<QuestInGameViewManager> questInGameViewManager;
    Ptr<QuestInGameStateMachineComponent> stateMachineBehaviour;
    FIELDS(BaseLayoutSceneController, questInGameViewManager, stateMachineBehaviour)

    Task<> OnClickBack() override { return questInGameViewManager->OnClickMenu(); }

protected:
    Task<> OnCreate() override
    {
        showBack = true; // for the key alone: the header has been set, without its button
        questInGameViewManager->isPageLeft = [this]
        { return YarboUiChangeSceneManager::Instance()->CurrentSceneScheduler() != GetScheduler(); };
        // Declared outside the try block because Start needs it afterwards, and optional because
        // the request is made only when the downloads have succeeded.
        std::optional<Task<bool>> started;
        try
        {
            CreateBattle();
            co_await DownloadAssets();
            // Not awaited here: Start collects the answer once the screen has been built.
            started = ProcessStartForServer(_battle);
            co_await questInGameViewManager->Init(_battle);
        }
        catch (const Cancelled&)
        {
            // Goes before the general handler, so that a cancellation is not logged and shown as a
            // failed battle.
            throw;
        }
        catch (const std::exception& failure)
        {
            LogError("The battle cannot be set up: {}", failure.what());
            GiveUp().Forget();
            co_return;
        }
        Start(*started).Forget();
    }

private:
    void CreateBattle()
    {
        const auto& context = GetSceneContext<QuestIngameSceneContext>();
        const QuestIngameInput input{
            {context.stageType, context.memberId, context.eventId, context.eventStageType, context.battleId},
            context.deckNo};
        _battle = std::make_shared<Battle>(input, *questInGameViewManager);
        stateMachineBehaviour->SetBattle(_battle);
        // Without a name the music is stopped, or that of the page before would play on into the
        // battle.
        if (_battle->model.bgmName.empty())
            YarboSoundManager::Instance().StopBgm();
        else
            YarboSoundManager::Instance().PlayBgm(_battle->model.bgmName);
    }

    Task<> DownloadAssets()
    {
        const BattleAssets assets = BattleAssets::Of(_battle->model);
        const std::vector<std::string> movies(assets.movies.begin(), assets.movies.end());
        // Required bundles are asked for even if they are not known to exist; the others are
        // dropped in that case. With two required bundles and three others, one of them unknown,
        // four names are downloaded.
        std::vector<std::string> bundles = assets.requiredBundles;
        std::ranges::copy_if(assets.bundles, std::back_inserter(bundles), ResourceManager::IsAssetBundleExists);
        co_await MovieUtil::DownloadMovie(movies);
        co_await ResourceManager::DownloadAsset(bundles);
    }

    // Takes the task by value, since this runs on after OnCreate has returned and its local is
    // gone.
    Task<> Start(Task<bool> started)
    {
        const bool isTaken = co_await started;
        co_await Until([] { return !YarboUiChangeSceneManager::Instance()->IsSceneChanging(); }, DestroyToken());
        if (questInGameViewManager->IsSceneChanging())
            co_return;
        // The server's refusal ends the quest before any phase has begun.
        if (!isTaken)
            co_return co_await questInGameViewManager->QuestEnd();
        // The saved speed is set before the first phase runs; a tutorial does not take it over.
        if (!_battle->model.isTutorial)
            questInGameViewManager->SetGameSpeed(LocalSaveQuestInGame::Instance().gameSpeed);
        stateMachineBehaviour->Start();
    }

    static Task<> GiveUp()
    {
        co_await SimpleErrorPopup::ShowSimpleErrorPopup(
            Msg::BATTLE_ERROR_TITLE, Msg::BATTLE_FAILED, {}, {},
            [] { OpenPage(TopPageSceneContext{}, {.force = true}); }, SimpleErrorPopup::ShowButtonType::CLOSE);
    }

    std::shared_ptr<Battle> _battle;
};
COMPONENT(QuestIngameLayoutSceneController)
