#include "world/server/subjects/Love.h"

#include "masterdata/tables/LoveRoute.h"
#include "masterdata/tables/Member.h"
#include "world/server/Handler.h"

namespace server
{

namespace
{

/// routes MEMBER COUNT: so many of the member's routes are released, and their stories read
void PrepareRoutes(Call& call, Words& words)
{
    const int memberId = Known<MemberMasterAccessor>(words.Number()).id;
    const int count = words.Number();
    auto& route = RowOf(call.State<Love>().user_love_route, &UserLoveRouteModel::memberId, memberId);
    auto& stories = RowOf(call.State<Love>().user_story_member, &UserStoryMemberModel::memberId, memberId);
    for (int i = 0; i < count; ++i)
    {
        const DTOLoveRoute& row = Master<LoveRouteMasterAccessor>().All(memberId).at(i);
        route.releasedLoveRouteId = route.clearedLoveRouteId = row.id;
        AddOnce(stories.releasedStoryIds, row.releaseStoryId);
        AddOnce(stories.readStoryIds, row.releaseStoryId);
    }
}

const Subject subject({.lines = {{"routes", PrepareRoutes}}});

} // namespace

} // namespace server
