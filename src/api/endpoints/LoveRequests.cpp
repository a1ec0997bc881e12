/*
 * Carries the rows of each love answer into the player's stores. Reading a key talk and releasing
 * a route update both routes and member stories, since they share one answer type, while the two
 * turning point requests touch routes alone.
 */
#include "api/endpoints/LoveRequests.h"

void LoveKeyTalkReadRequest::OnYarboReceiveData()
{
    const LoveRouteReleaseResponse& body = GetResultBody();
    Store<UserLoveRoute>().Update(body.user_love_route);
    Store<UserStoryMember>().Update(body.user_story_member);
}

void LoveRouteReleaseRequest::OnYarboReceiveData()
{
    const LoveRouteReleaseResponse& body = GetResultBody();
    Store<UserLoveRoute>().Update(body.user_love_route);
    Store<UserStoryMember>().Update(body.user_story_member);
}

void LoveTurningpointJudgeRequest::OnYarboReceiveData()
{
    Store<UserLoveRoute>().Update(GetResultBody().user_love_route);
}

void LoveTurningpointResetRequest::OnYarboReceiveData()
{
    Store<UserLoveRoute>().Update(GetResultBody().user_love_route);
}
