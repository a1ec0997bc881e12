/*
 * Lets the statuses act, moves enemies past a reached stopper and decides whether the battle goes
 * on. Cards come before enemies; within a group the units' effects play side by side, while those
 * of one unit follow one another. A battle already decided in the attack phase skips the statuses.
 */
#include "battle/phases/InGameTurnEndState.h"

#include "battle/Battle.h"
#include "battle/log/QuestInGameActionLogger.h"
#include "battle/log/QuestInGameLogger.h"
#include "battle/log/StatusDump.h"

Task<> InGameTurnEndState::OnEnter(CancelToken ct)
{
    if (model().isInterrupted) // first, so that what the statuses do falls on the new phase
        co_await CheckStopper(ct);
    if (!model().isBattleEnd)
    {
        co_await ProcessTurnEnd(CardData::GROUP_ID);
        co_await ProcessTurnEnd(EnemyData::GROUP_ID);
    }
    // Checked again, because the statuses may just have brought an enemy to its stopper.
    co_await CheckStopper(ct);
    IN_DEVELOP(QuestInGameLogger::Instance().Debug(DumpMemberStatus(model()), "TurnEnd"));

    const bool cardsStand = model().CheckAlive(CardData::GROUP_ID);
    // If both groups have fallen, cardsStand is false: isClear stays false and the battle still
    // ends, so this is no win.
    model().isClear = cardsStand && !model().CheckAlive(EnemyData::GROUP_ID);
    model().isBattleEnd = model().isClear || !cardsStand;
    Trigger(model().isBattleEnd ? ToEnd : ToTurnStart);
}

Task<> InGameTurnEndState::OnExit(CancelToken)
{
    model().isInterrupted = false;
    return {};
}

Task<> InGameTurnEndState::CheckStopper(CancelToken ct)
{
    for (const auto& enemy : model().enemyList)
    {
        if (!enemy->isStopperReached())
            continue;
        co_await battle->Show(&BattleScreen::PlayStopperCutIn, enemy.get());
        enemy->SetNextStopper();
        co_await battle->Show(&BattleScreen::ChangeDefaultMovie, enemy.get());
        if (!model().isTutorial)
            continue;
        std::map<int, int>& flags = model().tutorialFlags;
        flags[TutorialFlag::stopperHandled] = 1;
        // Something else has to set this flag. A missing entry reads as 0 and therefore counts as
        // not explained.
        while (flags[TutorialFlag::stopperExplained] == 0)
            co_await NextFrame(ct);
    }
}

Task<> InGameTurnEndState::ProcessTurnEnd(int groupId)
{
    std::vector<Task<>> shows;
    for (InGameBasicStatsBase* unit : model().units())
    {
        if (unit->groupId != groupId || unit->isDead())
            continue;
        // The unit's statuses are worked out here in the loop; the tasks collected only show the
        // outcome.
        shows.push_back(ProcessVisualEffectQueue(unit->ProcessTurnEnd()));
        IN_DEVELOP(QuestInGameActionLogger::Instance().PersistStats(*unit));
    }
    return WhenAll(std::move(shows));
}

// The queue is taken by value because the coroutine outlives the caller's temporary; a reference
// would dangle after the first suspension.
Task<> InGameTurnEndState::ProcessVisualEffectQueue(std::vector<VisualEffectQueueData> queue)
{
    for (const VisualEffectQueueData& effect : queue)
        co_await battle->Show(&BattleScreen::PlayTurnEndEffect, effect);
}
