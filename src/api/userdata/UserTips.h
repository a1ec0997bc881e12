/*
 * Keeps the ids of the tips seen and answers whether one is among them. Both updates replace the
 * whole record and add nothing to the old one.
 */
#pragma once

#include "api/userdata/Row.h"
#include "api/userdata/Store.h"

/// The tips that the player has seen.
struct UserTipsModel : Record
{
    std::string userId;
    std::vector<int> tipsIds;
    FIELDS(Record, userId, tipsIds)
};

class UserTips
{
public:
    void Update(UserTipsModel tips) { _userTipsModel = std::move(tips); }
    // The userId is left empty, also when the former record had one.
    void Update(std::vector<int> ids) { _userTipsModel = UserTipsModel{.tipsIds = std::move(ids)}; }

    const UserTipsModel& GetUserTips() const { return _userTipsModel; }
    bool IsShowedTipsId(int id) const { return std::ranges::count(_userTipsModel.tipsIds, id) > 0; }

private:
    UserTipsModel _userTipsModel;
};
