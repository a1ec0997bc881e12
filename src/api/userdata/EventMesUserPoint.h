/*
 * Holds the player's points in an event as a single record, not split by member or term.
 */
#pragma once

#include "api/userdata/BaseEventModel.h"
#include "api/userdata/SingleLocalData.h"

struct EventMesUserPointModel : BaseEventModel
{
    std::string userId;
    int point = 0;
    FIELDS(BaseEventModel, userId, point)
};

class EventMesUserPoint : public SingleLocalData<EventMesUserPointModel>
{
};
