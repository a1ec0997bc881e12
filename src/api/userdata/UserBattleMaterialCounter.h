#pragma once

#include "api/userdata/BaseLocalData.h"

/// How often a material quest was cleared today.
struct UserBattleMaterialCounterModel : Record
{
    std::string userId;
    int questId = 0;
    int clearCount = 0;
    std::string resetAt; // when the count began
    FIELDS(Record, userId, questId, clearCount, resetAt)
};

class UserBattleMaterialCounter : public BaseLocalData<UserBattleMaterialCounterModel>
{
public:
    /// Counts of another day of the game clock become 0. Without new counts it looks through those that it has.
    void UpdateAndResetCountIfDayHasChanged(const Rows<UserBattleMaterialCounterModel>& list = {});

    const Rows<UserBattleMaterialCounterModel>& All() const override { return masterDataIdMap.All(); }

protected:
    void CreateMapData(const Rows<UserBattleMaterialCounterModel>& list) override;
};
