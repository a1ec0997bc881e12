#pragma once

#include "api/userdata/BaseLocalData.h"

/// A login bonus that my page is still to show.
struct UserLoginBonusModel : Record
{
    std::string userId;
    int loginBonusId = 0;
    int day = 0;
    FIELDS(Record, userId, loginBonusId, day)
};

class UserLoginBonus : public BaseLocalData<UserLoginBonusModel>
{
public:
    using BaseLocalData::Update;
    void Update(const Row<UserLoginBonusModel>& bonus) { AddDataMap(std::to_string(bonus->loginBonusId), bonus); }

protected:
    void CreateMapData(const Rows<UserLoginBonusModel>& list) override;
};
