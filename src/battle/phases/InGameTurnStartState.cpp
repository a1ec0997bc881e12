/*
 * Opens a turn in a fixed order: count it, refill SP, run the queued passive skills, then go on to
 * the selection. The first enemy's line is not awaited, so the selection can open while it shows.
 * What an enemy has said is kept in its messageFlags, so a line is not repeated on later turns.
 */
#include "battle/phases/InGameTurnStartState.h"

#include "battle/Battle.h"
#include "battle/log/QuestInGameActionLogger.h"
#include "battle/skills/Numbers.h"
#include "masterdata/Master.h"
#include "masterdata/tables/BattleIngamemember.h"
#include "masterdata/tables/BattleIngametext.h"

namespace
{
/// The gravest line that is due and has not been said. It counts as said from now on.
std::optional<EnemyHpCondition> CheckEnemyMessage(EnemyData& enemy)
{
    using enum EnemyHpCondition;
    // Runs from the lowest threshold up. At 50 % health, 0.3 is passed over and 0.6 gives HP60;
    // 2.0 lies above full health, so MaxHp is due from the start. The insert stands behind ||, so
    // a condition is marked only once its threshold is met.
    for (const auto& [condition, threshold] : {std::pair(HP30, 0.3f), {HP60, 0.6f}, {MaxHp, 2.0f}})
    {
        if (enemy.hpPercentage() > threshold || !enemy.messageFlags.insert(condition).second)
            continue;
        // An enemy falling from 70 % to 20 % says HP30; without this mark HP60 would follow a turn
        // later.
        if (condition == HP30)
            enemy.messageFlags.insert(HP60);
        return condition;
    }
    return {};
}
} // namespace

Task<> InGameTurnStartState::OnEnter(CancelToken)
{
    model().currentTurn++;
    IN_DEVELOP(QuestInGameActionLogger::Instance().WriteTurnStart(model().currentTurn));
    co_await battle->Show(&BattleScreen::ResetAttackState);
    RecoverySp();
    co_await battle->Show(&BattleScreen::UpdateSp);
    battle->passiveSkill.NotifyTurnStart();
    // Also runs what the start phase queued on the first turn.
    co_await battle->passiveSkill.ProcessQueue();
    if (!model().isFirstTurn())
        co_await battle->Show(&BattleScreen::ShowTurnStartEffect);
    battle->Guard([this] { return ProcessShowMessages(); }).Forget();
    Trigger(ToSelect);
}

void InGameTurnStartState::RecoverySp()
{
    for (const auto& card : model().cardDataList)
    {
        if (card->isDead())
            continue;
        card->SetSp(Sum(card->sp(), model().turnSp));
        // Drops the last turn's choice; the card starts over with its first skill.
        card->selectedSkillIndex = 0;
    }
}

Task<> InGameTurnStartState::ProcessShowMessages()
{
    if (model().enemyList.empty())
        return {};
    EnemyData& enemy = *model().enemyList.front();
    const auto condition = CheckEnemyMessage(enemy);
    if (!condition)
        return {};
    if (condition == EnemyHpCondition::MaxHp)
        battle->Tell(&BattleScreen::PlayVoice, enemy.dtoBattleMember().startVoice);
    const auto* line = Master<BattleIngametextMasterAccessor>().Find(enemy.memberId(), std::to_underlying(*condition));
    return battle->Show(&BattleScreen::ShowMessage, line->enemyHpText);
}
