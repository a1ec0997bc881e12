/*
 * Answers whether key talks are read, from the player's record for the member and, for a whole
 * route, the master list of its talks.
 */
#include "api/userdata/UserLoveRoute.h"

#include "masterdata/Master.h"
#include "masterdata/tables/LoveRoute.h"

bool UserLoveRoute::IsKeyTalkRead(int memberId, int routeId, int keyTalkId) const
{
    const auto route = GetByMemberId(memberId);
    if (!route)
        return false;
    // With route 5 released, every talk of route 4 counts as read, while one of route 5 must be in
    // the list.
    return routeId < route->releasedLoveRouteId || std::ranges::count(route->readKeytalkIds, keyTalkId) > 0;
}

bool UserLoveRoute::IsAllKeyTalkRead(int memberId, int routeId) const
{
    const auto route = GetByMemberId(memberId);
    if (!route)
        return false;
    if (routeId < route->releasedLoveRouteId)
        return true;
    const std::vector<int> keyTalks = Master<LoveRouteMasterAccessor>().GetKeyTalkIds(memberId, routeId);
    // A route without key talks counts as read, since all_of holds for an empty list.
    return std::ranges::all_of(keyTalks,
                               [&route](int id) { return std::ranges::count(route->readKeytalkIds, id) > 0; });
}
