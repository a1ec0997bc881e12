/*
 * Files each member's points under the member id, as text and as a number.
 */
#include "api/userdata/EventKrsUserPointMember.h"

void EventKrsUserPointMember::CreateMapData(const Rows<EventKrsUserPointMemberModel>& list)
{
    for (const auto& points : list)
    {
        AddDataMap(std::to_string(points->memberId), points);
        AddMasterIdMap(points->memberId, points);
    }
}
