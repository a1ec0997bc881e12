#pragma once

#include "api/userdata/BaseEventModel.h"
#include "api/userdata/SingleLocalData.h"

/// How far the player is on the promotion page.
struct EventKrsUserPromotionStatusModel : BaseEventModel
{
    std::string userId;
    int status = 0;
    FIELDS(BaseEventModel, userId, status)
};

class EventKrsUserPromotionStatus : public SingleLocalData<EventKrsUserPromotionStatusModel>
{
};
