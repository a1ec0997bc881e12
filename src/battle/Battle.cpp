/*
 * Sets up one battle from its input, and keeps the interruption flag and the marked enemy in step
 * with the enemies' hit points. Calls to the screen go through Guard, which swallows failures of
 * the display but ends the caller once the page is closed or being left.
 */
#include "battle/Battle.h"

#include "battle/log/QuestInGameActionLogger.h"
#include "battle/log/QuestInGameLogger.h"
#include "battle/log/StatusDump.h"
#include "engine/base/Wait.h"

// The rules take references to members built before them, so the order of declaration in the class
// matters: chance, then model, then the rules.
Battle::Battle(const QuestIngameInput& input, BattleScreen& screen, BattleChance chance)
    : _chance(std::move(chance)), input(input), model(input), damage(*_chance.own),
      skillTarget(model, *_chance.own, *_chance.enemyChoice), skillExecution(*this), passiveSkill(*this),
      _screen(screen)
{
    QuestInGameLogger::Instance().Clear();
    IN_DEVELOP(QuestInGameActionLogger::Instance().WriteStageChanged(input));
    if (model.isTutorial)
        damage.options = DamageOptions::ForTutorial();
    for (const auto& card : model.cardDataList)
    {
        passiveSkill.Register(*card);
        IN_DEVELOP(QuestInGameLogger::Instance().Debug(DumpCardData(*card), "Card"));
    }
    for (const auto& enemy : model.enemyList)
        _watches.push_back(enemy->hpProperty().SubscribeToChanges(
            [this, &enemy = *enemy](int hp)
            {
                // With `|=` a later change of hit points cannot take the interruption back here.
                model.isInterrupted |= enemy.isStopperReached();
                if (hp < 1 && skillTarget.activeTarget == enemy.targetId)
                    skillTarget.activeTarget = 0;
            }));
}

Battle::~Battle()
{
    IN_DEVELOP(QuestInGameActionLogger::Instance().Flush()); // its records refer to the units
}

void Battle::SetTarget(const EnemyData& enemy)
{
    // With enemy 3 marked, a tap on 3 gives 0, which means no mark, and a tap on 2 moves the mark
    // to 2.
    if (isTargetingEnabled && !enemy.isDead())
        skillTarget.activeTarget = skillTarget.activeTarget == enemy.targetId ? 0 : enemy.targetId;
}

Task<> Battle::Guard(std::function<Task<>()> show)
{
    const CancelToken closed = CloseToken(); // the battle may be gone after the wait
    closed.ThrowIfCancelled();
    bool isCancelled = false;
    try
    {
        co_await show();
    }
    catch (const Cancelled&)
    {
        // Only noted here, because a handler may not contain co_await.
        isCancelled = true;
    }
    catch (const std::exception& failure)
    {
        LogError("the battle goes on after a failure: {}", failure.what());
    }
    // Must come before StopIfLeaving, which uses `this`; the copied token outlives the battle.
    closed.ThrowIfCancelled();
    if (isCancelled)
        co_await StopIfLeaving();
}

Task<> Battle::StopIfLeaving() const
{
    co_await NextFrame(CloseToken()); // a popup closes before its button acts
    if (_screen.IsSceneChanging())
        throw Cancelled();
}

BattleScreen& Battle::screen() const
{
    CloseToken().ThrowIfCancelled();
    return _screen;
}
