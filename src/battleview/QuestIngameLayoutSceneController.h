#pragma once

#include "api/localsave/LocalSaveQuestInGame.h"
#include "shell/page/BaseLayoutSceneController.h"

class Battle;
class BattlePresenter;
class QuestEnemy;
class QuestInGameModelManager;
class QuestInGameStateMachineComponent;
class QuestInGameViewManager;

/// The battle's page: sets a battle up, tells the server, and starts its phases. The back key opens the menu.
class QuestIngameLayoutSceneController final : public BaseLayoutSceneController
{
public:
    /// Null until the page has set it up.
    const std::shared_ptr<Battle>& battle() const { return _battle; }
    QuestInGameModelManager& modelManager() const;
    QuestInGameViewManager& viewManager() const;
    QuestInGameStateMachineComponent& stateMachine() const;

    /// While high speed is disallowed, it only shows on the button.
    void SetGameSpeed(InGameSpeed speed);
    /// A tap on an enemy: marks him, or takes his mark off.
    void SetTarget(QuestEnemy& view);

    Task<> OnClickBack() override;

    FIELDS(BaseLayoutSceneController, questInGameViewManager, stateMachineBehaviour, presenter)

protected:
    Task<> OnCreate() override;
    void Destroyed() override;

private:
    void CreateBattle();
    Task<> DownloadAssets();
    Task<> BuildScreen();
    Task<> Start(Task<bool> started);

    Ptr<QuestInGameViewManager> questInGameViewManager;
    Ptr<QuestInGameStateMachineComponent> stateMachineBehaviour;
    Ptr<BattlePresenter> presenter;

    std::shared_ptr<Battle> _battle;
};
