/*
 * Keeps the played material battles by battle id. A whole list comes in through the base's Update
 * and CreateMapData, a single battle through the overload here, and both end in the same map.
 */
#pragma once

#include "api/userdata/BaseLocalData.h"

/// A material battle that was played.
struct UserBattleMaterialModel : Record
{
    std::string userId;
    int battleId = 0;
    int isCleardMission1 = 0; // 1: cleared, like the others
    int isCleardMission2 = 0;
    int isCleardMission3 = 0;
    int isFirstCleared = 0;
    FIELDS(Record, userId, battleId, isCleardMission1, isCleardMission2, isCleardMission3, isFirstCleared)
};

class UserBattleMaterial : public BaseLocalData<UserBattleMaterialModel>
{
public:
    using BaseLocalData::Update;
    // Without the using line above, this overload would hide the base's Update for lists. The row
    // must not be null.
    void Update(const Row<UserBattleMaterialModel>& battle) { AddMasterIdMap(battle->battleId, battle); }

    const Rows<UserBattleMaterialModel>& All() const override { return masterDataIdMap.All(); }

protected:
    void CreateMapData(const Rows<UserBattleMaterialModel>& list) override;
};
