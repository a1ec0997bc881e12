/*
 * Puts together what a player sees before a stage: enemies, limits, skips, rewards and difficulty.
 * The constructor looks up the stage's master row and the player's record once, and the getters
 * combine them with current stores and utilities on each call. Material stages have their own
 * record and a limit on clears, while other stages use the love record and have no limit.
 */
#include "quest/QuestStage.h"

#include "api/userdata/UserItem.h"
#include "battle/EnemyDataUtil.h"
#include "battle/StageKind.h"
#include "masterdata/Master.h"
#include "masterdata/tables/BattleEnemy.h"
#include "masterdata/tables/BattleMaterialQuest.h"
#include "masterdata/tables/BattleMaterialQuestStage.h"
#include "masterdata/tables/Message.h"
#include "quest/material/MaterialQuestUtil.h"
#include "rules/CampaignUtil.h"

std::vector<EnemyWave> EnemyWave::AllOf(const BaseBattleStage& stage, int eventId)
{
    std::vector<EnemyWave> waves;
    for (const std::vector<int>& ids : DataConvertUtil::BattleEnemyIdList(stage.enemyId))
    {
        if (ids.empty())
            continue;
        EnemyWave& wave = waves.emplace_back(EnemyWave{.first = &EnemyDataUtil::FindEnemy(eventId, ids.front())});
        for (const int id : ids)
            wave.totalHp += EnemyDataUtil::FindEnemy(eventId, id).enemyHp;
        // The total has to be complete before the shares are taken, hence a second loop. Phases of
        // 500, 300 and 200 HP give a total of 1000 and the marks 0.3 and 0.2. The lower bound of 1
        // prevents a division by zero.
        for (const int id : std::span(ids).subspan(1))
            wave.marks.push_back(static_cast<float>(EnemyDataUtil::FindEnemy(eventId, id).enemyHp) /
                                 std::max(wave.totalHp, 1));
    }
    std::ranges::reverse(waves);
    return waves;
}

// A stage can be missing in two ways, as a null result or as a std::runtime_error, and both give
// false. Other exceptions pass through.
bool QuestStage::Exists(const BattleInfo& stage)
try
{
    return FindStage(stage) != nullptr;
}
catch (const std::runtime_error&)
{
    return false;
}

// The stage has to exist, since the result of FindStage is dereferenced at once; Exists can tell
// beforehand. master is a copy of the row.
QuestStage::QuestStage(const BattleInfo& info) : info(info), master(*FindStage(info))
{
    if (info.stageType == BattleStageType::Material)
    {
        _questKind = Master<BattleMaterialQuestStageMasterAccessor>().Require(info.battleId).questId;
        record = MaterialQuestUtil::GetRecord(info.battleId);
    }
    else
        record = BaseUserBattleModel(Store<UserBattleLove>().GetByBattleId(info.battleId));
}

int QuestStage::GetChallengeLimit() const
{
    if (info.stageType != BattleStageType::Material)
        return Unlimited;
    const DTOBattleMaterialQuest* quest = MaterialQuestUtil::FindQuest(_questKind);
    // A material stage whose quest is not found counts as having no clears, not as unlimited.
    return quest ? quest->numberLimit : 0;
}

int QuestStage::GetRemainChallengeCount() const
{
    if (info.stageType != BattleStageType::Material)
        return Unlimited;
    const DTOBattleMaterialQuest* quest = MaterialQuestUtil::FindQuest(_questKind);
    return quest ? MaterialQuestUtil::GetRemainCount(*quest) : 0;
}

int QuestStage::GetTickets() const
{
    return Store<UserItem>().GetNumberByItemId(master.skipticketId);
}

int QuestStage::GetMaxSkipCount(int stamina) const
{
    // Skipping is open only to a player who has completed all missions of the stage.
    if (!record.IsCompletedAllMissions())
        return 0;
    // The scarcest resource decides: 50 stamina at a cost of 12 allow 4 skips, but with 3 tickets
    // and 5 clears left the result is 3. A stage without a cost is not limited by stamina, which
    // also avoids dividing by zero.
    return std::min(
        {master.stamina > 0 ? stamina / master.stamina : Unlimited, GetTickets(), GetRemainChallengeCount()});
}

void QuestStage::AddRewards(std::vector<Reward>& rewards, const std::vector<DataConvertUtil::BaseRewardData>& group,
                            DropType type, bool isGot)
{
    for (const auto& reward : group)
        rewards.push_back(
            {reward, type, isGot, CampaignUtil::GetRaisedNumber(reward.masterId, reward.number).value_or(0)});
}

std::vector<QuestStage::Reward> QuestStage::GetRewards() const
{
    std::vector<Reward> rewards;
    // The order is first clear, missions, then the drops of every clear. These last ones can be
    // won again, so they are not marked as got.
    AddRewards(rewards, DataConvertUtil::RewardList(master.firstClearReward).rewardList, DropType::FirstClear,
               record.IsFirstCleard());
    AddRewards(rewards, DataConvertUtil::RewardList(master.missionReward).rewardList, DropType::Mission,
               record.IsCompletedAllMissions());
    AddRewards(rewards, DataConvertUtil::LotRewardList(master.lotReward).GetBaseRewardDatas(), DropType::Clear);
    return rewards;
}

std::string QuestStage::GetDifficultyName() const
{
    constexpr std::array names = {Msg::COMMON_LABEL_EASY, Msg::COMMON_LABEL_NORMAL, Msg::COMMON_LABEL_HARD};
    // Material stages count from easy, so 1 to 3 give the indices 0 to 2. Other stages start at
    // normal: 1 gives index 1, 2 gives index 2, and 3 lies outside the names and gives an empty
    // string.
    const int index = master.difficulty - (info.stageType == BattleStageType::Material); // no love stage is easy
    return master.difficulty >= 1 && index < std::ssize(names) ? Message(names[index]) : std::string();
}
