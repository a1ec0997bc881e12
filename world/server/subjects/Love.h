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

} // namespace server
