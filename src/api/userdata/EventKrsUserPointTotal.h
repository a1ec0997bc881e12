/*
 * Holds one record with the player's points over all members, the whole sum beside those of the
 * two terms.
 */
#pragma once

#include "api/userdata/BaseEventModel.h"
#include "api/userdata/SingleLocalData.h"

/// Event points over all members.
struct EventKrsUserPointTotalModel : BaseEventModel
{
    std::string userId;
    // 64 bits wide, as an int ends at about 2.1 billion.
    std::int64_t point = 0;
    std::int64_t firstTermPoint = 0;
    std::int64_t secondTermPoint = 0;
    FIELDS(BaseEventModel, userId, point, firstTermPoint, secondTermPoint)
};

class EventKrsUserPointTotal : public SingleLocalData<EventKrsUserPointTotalModel>
{
};
