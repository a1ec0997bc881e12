#pragma once

#include "api/userdata/RewardModel.h"
#include "core/corelib/LocalSaveSingleton.h"
#include "core/util/YarboEnum.h"

/// What the love pages have shown, and what they still have to show.
struct LocalSaveLove : LocalSaveSingleton<LocalSaveLove>
{
    static constexpr const char* TypeName = "Data.LocalSaveData.LocalSaveLove";

    struct BattleListAnimationData : Record
    {
        int memberId = 0;
        QuestDifficulty difficulty = QuestDifficulty::NORMAL;
        int lastAnimatedBattleId = 0;
        FIELDS(Record, memberId, difficulty, lastAnimatedBattleId)
    };

    struct ReleaseBattleData : Record
    {
        int memberId = 0;
        int battleId = 0;
        FIELDS(Record, memberId, battleId)
    };

    struct ReadStoryData : Record
    {
        int memberId = 0;
        int stroyId = 0;
        std::vector<RewardModel> reward;
        FIELDS(Record, memberId, stroyId, reward)
    };

    struct BattleBadgeData : Record
    {
        int memberId = 0;
        int count = 0;
        FIELDS(Record, memberId, count)
    };

    int lastSelectedMemberId = 0; // 0: none yet
    int lastOpenedHardBattleListStageId = 0;
    std::vector<BattleListAnimationData> battleListAnimationDataList;
    std::vector<ReleaseBattleData> releaseBattleDataList; // waiting to be announced
    std::vector<ReadStoryData> readStoryDataList;         // whose rewards wait to be shown
    std::vector<BattleBadgeData> hardBadgeDataList;       // what was released when the player last looked
    std::vector<BattleBadgeData> memberPageBadgeDataList;
    FIELDS(Record, lastSelectedMemberId, lastOpenedHardBattleListStageId, battleListAnimationDataList,
           releaseBattleDataList, readStoryDataList, hardBadgeDataList, memberPageBadgeDataList)

    /// Does not save.
    void Clear() { *this = {}; }

    /// 0 when none was animated.
    int GetLastAnimatedBattleId(int memberId, QuestDifficulty difficulty) const;
    void SaveLastAnimatedBattleId(int memberId, QuestDifficulty difficulty, int lastAnimatedBattleId);
    void SaveHardBadgeCount(int memberId, int count);
    void SaveMemberPageBadgeCount(int memberId, int count);
};
