/*
 * Keeps the relationship by member and day, each with the row it replaced, so that a rise in level
 * can be told from the two.
 */
#include "api/userdata/EventKrsUserRelationship.h"

void EventKrsUserRelationship::CreateMapData(const Rows<EventKrsUserRelationshipModel>& list)
{
    for (const auto& relationship : list)
    {
        const std::string id = Identity(relationship->memberId, relationship->scheduleId);
        // Read before AddDataMap overwrites the entry. The first row of a day replaces nothing and
        // leaves no previous one.
        if (const auto replaced = GetById(id))
            _prevData.Set(id, replaced);
        AddDataMap(id, relationship);
    }
}

Row<EventKrsUserRelationshipModel> EventKrsUserRelationship::GetRelationShip(int memberId, int scheduleId) const
{
    return GetById(Identity(memberId, scheduleId));
}

Row<EventKrsUserRelationshipModel> EventKrsUserRelationship::GetPrevRelationShip(int memberId, int scheduleId) const
{
    return _prevData.Find(Identity(memberId, scheduleId));
}
