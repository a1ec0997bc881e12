#pragma once

#include "api/userdata/BaseEventModel.h"
#include "api/userdata/SingleLocalData.h"

struct EventMesUserStatusModel : BaseEventModel
{
    std::string userId;
    int statusId = 0; // an EventUserStatus
    std::vector<int> loginBonusIds;
    int loopCount = 0;          // lanes played again
    int totalClearEndCount = 0; // endings reached
    FIELDS(BaseEventModel, userId, statusId, loginBonusIds, loopCount, totalClearEndCount)
};

class EventMesUserStatus : public SingleLocalData<EventMesUserStatusModel>
{
public:
    /// Answers may leave the record out: it has no player id then and is passed over.
    void Update(EventMesUserStatusModel model)
    {
        if (!model.userId.empty())
            SingleLocalData::Update(std::move(model));
    }
};
