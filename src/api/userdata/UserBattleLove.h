#pragma once

#include "api/userdata/MergedLocalData.h"

enum class QuestDifficulty : int;

/// A member's love battle that was played.
struct UserBattleLoveModel : Record
{
    std::string userId;
    int battleId = 0;
    int memberId = 0;
    int isCleardMission1 = 0; // 1: cleared, like the others
    int isCleardMission2 = 0;
    int isCleardMission3 = 0;
    int isFirstCleared = 0;
    FIELDS(Record, userId, battleId, memberId, isCleardMission1, isCleardMission2, isCleardMission3, isFirstCleared)
};

class UserBattleLove : public MergedLocalData<&UserBattleLoveModel::battleId>
{
public:
    /// Null when there is none.
    Row<UserBattleLoveModel> GetByBattleId(int battleId) const { return map.Find(battleId); }

    Rows<UserBattleLoveModel> GetListByDifficulty(int memberId, QuestDifficulty difficulty) const;
};
