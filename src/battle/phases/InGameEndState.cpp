/*
 * Winds the battle down. The server request is made first and awaited only after a win has been
 * shown, and QuestEnd follows once it is done. When the scene is already changing, nothing but the
 * request is awaited.
 */
#include "battle/phases/InGameEndState.h"

#include "battle/Battle.h"
#include "battle/BattleRequestTasks.h"

Task<> InGameEndState::OnEnter(CancelToken)
{
    model().isHighSpeedDisallowed = true;
    Clock::SetScale(1);
    const Task<> request = ProcessEndForServer(battle);
    if (battle->screen().IsSceneChanging())
        co_return co_await request;

    if (model().isClear)
    {
        if (!model().noDelay())
            co_await battle->Show(&BattleScreen::Pause, 2.0, TimeKind::Real);
        co_await battle->Show(&BattleScreen::PlayClearBattleEffect);
    }
    // A speed that cannot be saved is no reason to stay.
    co_await battle->Guard(
        [this]
        {
            // An offline battle leaves the saved speed as it is.
            if (!battle->isOfflineMode)
                LocalSaveQuestInGame::Instance().SetGameSpeed(model().gameSpeed);
            return Task<>();
        });
    co_await request;
    co_await battle->screen().QuestEnd();
}
