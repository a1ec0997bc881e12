/*
 * Declares the four requests about love routes, each tying an API path to a body to post and an
 * answer to read. The caller fills the body and sends; when the answer comes, OnYarboReceiveData
 * puts its rows into the stores. Bodies and answers are shared where their fields agree, so a
 * changed field can reach two requests.
 */
#pragma once

#include "api/client/BaseYarboStandardRequest.h"
#include "api/userdata/UserLoveRoute.h"
#include "api/userdata/UserStoryMember.h"

/* The answer to both the key talk read and the route release. */
struct LoveRouteReleaseResponse : BaseYarboResponse
{
    Rows<UserLoveRouteModel> user_love_route;
    Rows<UserStoryMemberModel> user_story_member;
    FIELDS(BaseYarboResponse, user_love_route, user_story_member)
};

struct LoveKeyTalkReadPost : BaseYarboPostBody
{
    int memberId = 0;
    int keytalkId = 0;
    FIELDS(BaseYarboPostBody, memberId, keytalkId)
};

class LoveKeyTalkReadRequest
    : public BaseYarboStandardRequest<"api/love/keytalk/read", LoveKeyTalkReadPost, LoveRouteReleaseResponse>
{
    void OnYarboReceiveData() override;
};

/* Posted by the route release and by the turning point reset. */
struct LoveRoutePost : BaseYarboPostBody
{
    int loveRouteId = 0;
    int memberId = 0;
    FIELDS(BaseYarboPostBody, loveRouteId, memberId)
};

class LoveRouteReleaseRequest
    : public BaseYarboStandardRequest<"api/love/route/release", LoveRoutePost, LoveRouteReleaseResponse>
{
    void OnYarboReceiveData() override;
};

struct LoveTurningpointResponse : BaseYarboResponse
{
    Rows<UserLoveRouteModel> user_love_route;
    FIELDS(BaseYarboResponse, user_love_route)
};

struct LoveTurningpointJudgePost : BaseYarboPostBody
{
    int loveRouteId = 0;
    int memberId = 0;
    /* Stays an empty list unless the caller fills it; the two ids above default to 0. */
    std::vector<int> hintIds;
    FIELDS(BaseYarboPostBody, loveRouteId, memberId, hintIds)
};

class LoveTurningpointJudgeRequest
    : public BaseYarboStandardRequest<"api/love/turningpoint/judge", LoveTurningpointJudgePost,
                                      LoveTurningpointResponse>
{
    void OnYarboReceiveData() override;
};

class LoveTurningpointResetRequest
    : public BaseYarboStandardRequest<"api/love/turningpoint/reset", LoveRoutePost, LoveTurningpointResponse>
{
    void OnYarboReceiveData() override;
};
