#pragma once

#include "core/util/Constants.h"

#include <vector>

struct RewardModel;

/// Reads the packed texts in which tables say rewards and enemies.
///
/// Rewards: "4-1001-5|9-3-10-12" is five of item 1001, and ten of item 3 of event 12: kind, id, number, event or
/// campaign, related id. Draws: "4-1-1-10&4-2-1-90" is one draw with two candidates: kind, id, number, odds, event or
/// campaign, related id. A field that is no number counts as 0, and the log names the text.
struct DataConvertUtil
{
    struct BaseRewardData
    {
        Constants::RewardType rewardType{};
        int masterId = 0;
        int number = 0;
        int eventId = 0;    // of an event item
        int campaignId = 0; // of a campaign item
        int relationId = 0;
        std::string name; // both only when asked for
        std::string description;

        static BaseRewardData Of(const RewardModel& model);
        RewardModel ToRewardModel() const;
    };
    using RewardData = BaseRewardData;

    struct LotRewardCandidate : BaseRewardData
    {
        int odds = 0; // a weight
    };

    struct Rewards
    {
        std::vector<RewardData> rewardList;

        const std::vector<BaseRewardData>& GetBaseRewardDatas() const { return rewardList; }
    };
    struct LotRewardData
    {
        std::vector<LotRewardCandidate> lotRewardCandidateList;
    };
    struct LotRewards
    {
        std::vector<LotRewardData> lotRewardList;

        /// Every candidate, draw by draw.
        std::vector<LotRewardCandidate> GetAllLotRewardCandidate() const;
        std::vector<BaseRewardData> GetBaseRewardDatas() const;
    };

    /// Of several voices, and of several movies, only the first one counts.
    static Rewards RewardList(std::string_view rewardListStr, bool isAddRewardInfo = false);
    static LotRewards LotRewardList(std::string_view lotRewardListStr, bool isAddRewardInfo = false);

    /// With name and description; nothing for an empty text.
    static std::optional<RewardData> FirstRewardData(std::string_view rewardListStr);
    static std::optional<LotRewardData> FirstLotRewardData(std::string_view rewardListStr);

    /// Fills name and description.
    static void SetRewardInfo(BaseRewardData& data);

    /// One for each kind and id with the numbers added up, in the order of their first appearance.
    static std::vector<RewardData> GetDistinctRewards(const std::vector<RewardData>& rewardDatas);
    /// The same, but apart by event and reason too.
    static std::vector<RewardModel> GetDistinctRewardModels(const std::vector<RewardModel>& rewardDataList);

    /// "101:102|103" is two waves of enemies.
    static std::vector<std::vector<int>> BattleEnemyIdList(std::string_view enemyIdsStr);
};
