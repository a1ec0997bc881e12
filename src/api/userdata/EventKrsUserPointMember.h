#pragma once

#include "api/userdata/BaseEventModel.h"
#include "api/userdata/BaseLocalData.h"

/// Event points that were earned with a member.
struct EventKrsUserPointMemberModel : BaseEventModel
{
    std::string userId;
    int memberId = 0;
    std::int64_t point = 0;
    std::int64_t firstTermPoint = 0; // of both halves of the event
    std::int64_t secondTermPoint = 0;
    FIELDS(BaseEventModel, userId, memberId, point, firstTermPoint, secondTermPoint)
};

/// By member.
class EventKrsUserPointMember : public BaseLocalData<EventKrsUserPointMemberModel>
{
protected:
    void CreateMapData(const Rows<EventKrsUserPointMemberModel>& list) override;
};
