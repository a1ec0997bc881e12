#pragma once

#include "api/userdata/UserLoveRoute.h"
#include "api/userdata/UserStoryMember.h"

namespace server
{

/// How far the player has come with each member. A member has no rows before his first route is released.
struct Love : Record
{
    static constexpr const char* Name = "love";
    std::vector<UserLoveRouteModel> user_love_route;
    std::vector<UserStoryMemberModel> user_story_member;
    FIELDS(Record, user_love_route, user_story_member)
};

class Call;

namespace love
{

/// Takes the route's price. Refuses unless it is the member's next one and its conditions are met.
void ReleaseNextRoute(Call& call, int memberId, int routeId);

/// Opens the route that leads to the story, past all before it: so the tutorial goes, and it names no price.
void OpenRouteTo(Call& call, int memberId, int storyId);

/// Refuses a member who has not come yet, or has left.
void RequireCurrent(Call& call, int memberId);

} // namespace love

} // namespace server
