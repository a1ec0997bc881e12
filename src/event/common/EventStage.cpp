/*
 * Answers what a stage of an event holds and how often it may be skipped. The constructor finds
 * the stage's table row and its kind once, and the other methods work from these. Ticket counts
 * are read from the player's store at each call, so they follow what the player holds, while
 * isCleared stays as it was given.
 */
#include "event/common/EventStage.h"

#include "api/userdata/EventUserItem.h"
#include "api/userdata/Store.h"
#include "masterdata/tables/EventMesQuestStage.h"
#include "masterdata/tables/EventSmrQuestStage.h"
#include "rules/EventUtil.h"

BattleInfo EventStage::InfoOf(int eventId, int battleId, int memberId, int eventStageType)
{
    return {BattleStageType::Event, memberId, eventId, eventStageType, battleId};
}

// The stage must be in the tables, as the result of FindStage is dereferenced unchecked. The row
// is kept by reference, not copied. The casts to a kind's own row further down rely on kind
// matching it.
EventStage::EventStage(const BattleInfo& info, bool isCleared)
    : info(info), kind(StageKindOf(info)), master(static_cast<const BaseDTOEventStage&>(*FindStage(info))),
      isCleared(isCleared), specialTicketLimit(EventUtil::GetSpecialSkipTicketLimit(info.eventId))
{
}

std::vector<EnemyWave> EventStage::GetEnemies() const
{
    std::vector<EnemyWave> waves = EnemyWave::AllOf(master, info.eventId);
    for (EnemyWave& wave : waves)
    {
        float left = 1; // here the later phases are measured off from the gauge's full end
        for (float& mark : wave.marks)
            mark = left -= mark;
    }
    return waves;
}

std::vector<QuestStage::Reward> EventStage::GetRewards() const
{
    using enum QuestStage::DropType;
    const auto candidates = [](const std::string& lots)
    { return DataConvertUtil::LotRewardList(lots).GetBaseRewardDatas(); };

    std::vector<QuestStage::Reward> rewards;
    QuestStage::AddRewards(rewards, DataConvertUtil::RewardList(master.firstClearReward).rewardList, FirstClear,
                           isCleared);
    // Only the first candidate is taken, and an empty lot adds nothing. Its number is set to 0, so
    // the lot's amount is not passed on.
    if (kind == StageKind::SmrQuest)
        for (auto rankUpItem :
             candidates(static_cast<const DTOEventSmrQuestStage&>(master).memoryRankLotReward) | std::views::take(1))
        {
            rankUpItem.number = 0;
            QuestStage::AddRewards(rewards, {rankUpItem}, Clear);
        }
    QuestStage::AddRewards(rewards, candidates(master.lotReward), Clear);
    if (kind == StageKind::Mes)
        QuestStage::AddRewards(
            rewards,
            DataConvertUtil::RewardList(static_cast<const DTOEventMesQuestStage&>(master).uniqueReward).rewardList,
            Unique);
    // Done last, so that it reaches the rewards of every source above.
    for (QuestStage::Reward& reward : rewards)
        reward.rewardData.eventId = info.eventId;
    return rewards;
}

int EventStage::GetSkipTickets() const
{
    return TakesSkipTickets() ? Store<EventUserItem>().GetNumberByItemId(info.eventId, master.skipticketId) : 0;
}

int EventStage::GetSpecialTickets() const
{
    return Store<EventUserItem>().GetNumberByItemId(info.eventId, master.specialskipticketId);
}

int EventStage::GetMaxSkipCount(int stamina) const
{
    if (!isCleared)
        return 0;
    // The smallest limit wins: with 50 stamina, a cost of 20 and 5 tickets the result is 2. A
    // stage that costs no stamina is not limited by it, which also avoids dividing by zero. A
    // flash battle gives 0 here, having no ordinary tickets.
    return std::min({master.stamina > 0 ? stamina / master.stamina : QuestStage::Unlimited, GetSkipTickets(),
                     kind == StageKind::Mes ? specialTicketLimit : QuestStage::Unlimited});
}

int EventStage::GetMaxSpecialCount() const
{
    return isCleared ? std::min(GetSpecialTickets(), specialTicketLimit) : 0;
}
