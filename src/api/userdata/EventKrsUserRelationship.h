#pragma once

#include "api/userdata/BaseEventModel.h"
#include "api/userdata/BaseLocalData.h"

/// How close a member and the player came on a day of the event.
struct EventKrsUserRelationshipModel : BaseEventModel
{
    std::string userId;
    int memberId = 0;
    int scheduleId = 0;
    int relationshipId = 0; // the level
    FIELDS(BaseEventModel, userId, memberId, scheduleId, relationshipId)
};

class EventKrsUserRelationship : public BaseLocalData<EventKrsUserRelationshipModel>
{
public:
    /// Null when there is none; the second is the row that the present one replaced.
    Row<EventKrsUserRelationshipModel> GetRelationShip(int memberId, int scheduleId) const;
    Row<EventKrsUserRelationshipModel> GetPrevRelationShip(int memberId, int scheduleId) const;

protected:
    void CreateMapData(const Rows<EventKrsUserRelationshipModel>& list) override;

private:
    RowMap<std::string, EventKrsUserRelationshipModel> _prevData; // outlives complete lists
};
