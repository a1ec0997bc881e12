#pragma once

class InGameResultLayoutSceneController;
class InGameResultModelManager;
struct InGameResultSceneContext;

/// The ways out of the result page. Once one was taken, the others do nothing; should the next page not open, the
/// player is brought to my page.
class InGameResultNavigator
{
public:
    void Init(InGameResultLayoutSceneController& page);
    bool isDisabled() const;

    /// Back to where the player came from.
    void End();
    /// The same battle again, with the same borrowed card.
    void Retry();

    /// The story that the battle has released.
    void GotoStory();
    /// 0 stands for the favourite member.
    void GotoToVoiceCollection(int memberId);
    void PlayKrsChanceEvent();

    // These lead to the event's top page when its battles are over.
    void SmrQuestEnd();
    void SmrFlashBattleEnd();
    void GotoKrsQuestList();
    void MesEnd();

private:
    bool CheckEventTerm() const;
    void SetSceneChangeRequested(bool isRetry);

    InGameResultLayoutSceneController* _page = nullptr;
    const InGameResultSceneContext* _context = nullptr;
    InGameResultModelManager* _model = nullptr;
};
