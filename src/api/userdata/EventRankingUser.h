#pragma once

#include "api/userdata/BaseLocalData.h"

/// A player's line in a ranking.
struct EventRankingUserModel : Record
{
    std::string userId;
    std::string nickName;
    int level = 0;
    std::vector<int> profileCardImageIds;
    std::int64_t point = 0;
    int ranking = 0;
    int status = 0;
    FIELDS(Record, userId, nickName, level, profileCardImageIds, point, ranking, status)
};

/// The lines of the last answer, in its order.
class EventRankingUser : public BaseLocalData<EventRankingUserModel>
{
protected:
    void CreateMapData(const Rows<EventRankingUserModel>& list) override;
};

class EventKrsRankingUser : public EventRankingUser
{
};
