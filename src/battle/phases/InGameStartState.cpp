#include "battle/phases/InGameStartState.h"

#include "battle/Battle.h"

Task<> InGameStartState::OnEnter(CancelToken)
{
    battle->Tell(&BattleScreen::SetMenuEnable, false);
    co_await battle->Show(&BattleScreen::ShowCardsAndButtons);
    co_await battle->Show(&BattleScreen::PlayStartBattleEffect);
    battle->passiveSkill.ClearQueue();
    battle->passiveSkill.NotifyGameStart(); // they run with those of the first turn
    Trigger(StartEnd);
}
