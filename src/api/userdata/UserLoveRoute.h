#pragma once

#include "api/userdata/MergedLocalData.h"

/// How far the player came on a member's love route.
struct UserLoveRouteModel : Record
{
    std::string userId;
    int memberId = 0;
    int releasedLoveRouteId = 0;
    int clearedLoveRouteId = 0;
    std::vector<int> readKeytalkIds; // of the released route
    int occurrencedBranchBattleId = 0;
    std::string occurrencedBranchBattleHint;
    int flagRetryBranchBattle = 0;
    std::vector<std::string> clearedBattleHints;
    FIELDS(Record, userId, memberId, releasedLoveRouteId, clearedLoveRouteId, readKeytalkIds, occurrencedBranchBattleId,
           occurrencedBranchBattleHint, flagRetryBranchBattle, clearedBattleHints)
};

class UserLoveRoute : public MergedLocalData<&UserLoveRouteModel::memberId>
{
public:
    /// Null when there is none.
    Row<UserLoveRouteModel> GetByMemberId(int memberId) const { return map.Find(memberId); }

    /// All key talks of the routes before the released one are read.
    bool IsKeyTalkRead(int memberId, int routeId, int keyTalkId) const;
    bool IsAllKeyTalkRead(int memberId, int routeId) const;
};
