#pragma once

#include "result/page/InGameResultModelManager.h"
#include "result/page/InGameResultNavigator.h"
#include "shell/contexts/BattleContexts.h"
#include "shell/page/BaseLayoutSceneController.h"

class QuestSequenceBehaviour;

/// The page after a battle or a skip. A tap anywhere, or the back key, leads on; a swipe only moves the rewards.
class InGameResultLayoutSceneController : public BaseLayoutSceneController
{
public:
    Ptr<Node> _sequenceContentRoot;
    FIELDS(BaseLayoutSceneController, _sequenceContentRoot)

    InGameResultSceneContext context;
    InGameResultModelManager modelManager;
    InGameResultNavigator navigator;
    Ptr<QuestSequenceBehaviour> sequenceBehaviour;
    Event<> nextSubject;

    /// What is tapped now is no part of the page: the second half of a double tap does not lead on either.
    void NoteTouchElsewhere();

protected:
    Task<> OnCreate() override;
    void Update() override;

private:
    void OnPressOrRelease();
    void OnClick();

    Vec2 _pressPosition;
    double _lastTouchTime = -1;     // below 0: it was no tap
    double _lastTouchElsewhere = 0; // met something else than the page
};
