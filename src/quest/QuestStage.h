#pragma once

#include "api/userdata/BaseUserBattleModel.h"
#include "battle/QuestIngameInput.h"
#include "masterdata/tables/BaseBattleStage.h"
#include "rules/DataConvertUtil.h"

struct BaseDTOBattleEnemy;

/// One enemy of a stage with all his phases.
struct EnemyWave
{
    const BaseDTOBattleEnemy* first = nullptr;
    int totalHp = 0;
    std::vector<float> marks; // of each later phase, its share of the total

    /// From left to right as they stand in the battle, where the first stands right.
    static std::vector<EnemyWave> AllOf(const BaseBattleStage& stage, int eventId = 0);
};

/// A love or material stage as the player stands before it.
class QuestStage
{
public:
    static constexpr int Unlimited = std::numeric_limits<int>::max();

    enum class DropType
    {
        Clear,
        FirstClear,
        Mission,
        Unique,
    };
    struct Reward
    {
        DataConvertUtil::BaseRewardData rewardData;
        DropType dropType = DropType::Clear;
        bool isGot = false;
        int bonusCount = 0; // what a campaign makes of its number; 0 without one
    };
    /// Appends a group of rewards, each with its campaign's number.
    static void AddRewards(std::vector<Reward>& rewards, const std::vector<DataConvertUtil::BaseRewardData>& group,
                           DropType type, bool isGot = false);

    /// Of any kind.
    static bool Exists(const BattleInfo& stage);

    explicit QuestStage(const BattleInfo& info);

    /// Clears a day.
    int GetChallengeLimit() const;
    /// Never below 0.
    int GetRemainChallengeCount() const;
    int GetTickets() const;
    int GetMaxSkipCount(int stamina) const;
    std::vector<Reward> GetRewards() const;
    std::string GetDifficultyName() const;

    BattleInfo info;
    BaseBattleStage master;
    BaseUserBattleModel record;

private:
    int _questKind = 0; // of a material stage
};
