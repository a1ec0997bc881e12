/*
 * Declares the player's points in an event, in all and by term, with a store that adds nothing to
 * its base.
 */
#pragma once

#include "api/userdata/BaseEventModel.h"
#include "api/userdata/SingleLocalData.h"

struct EventSmrUserPointModel : BaseEventModel
{
    std::string userId;
    int point = 0;
    int firstTermPoint = 0; // of both halves of the event
    int secondTermPoint = 0;
    FIELDS(BaseEventModel, userId, point, firstTermPoint, secondTermPoint)
};

class EventSmrUserPoint : public SingleLocalData<EventSmrUserPointModel>
{
};
