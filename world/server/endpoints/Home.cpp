#include "world/server/Endpoint.h"

namespace server
{

namespace
{

struct HomeAnswer : Record
{
    ChallengeReceivableModel challenge_receivable;
    std::vector<UserLoveRouteModel> user_love_route;
    std::vector<UserStoryMemberModel> user_story_member;
    FIELDS(Record, challenge_receivable, user_love_route, user_story_member)
};

Answer GetHome(Call& call, const NoFields&)
{
    HomeAnswer answer;
    answer.user_love_route = call.player.user_love_route;
    answer.user_story_member = call.player.user_story_member;
    return answer;
}

struct BadgeAnswer : Record
{
    int presentCount = 0;
    ChallengeReceivableModel challenge_receivable;
    FIELDS(Record, presentCount, challenge_receivable)
};

Answer GetBadge(Call& call, const NoFields&)
{
    BadgeAnswer answer;
    answer.presentCount = static_cast<int>(std::ranges::count_if(
        call.player.presents, [&](const UserPresentModel& present) { return present.IsWaiting(call.now); }));
    return answer;
}

const Endpoint endpoints[] = {
    {"api/home/get", GetHome},
    {"api/home/badge", GetBadge},
};

} // namespace

} // namespace server
