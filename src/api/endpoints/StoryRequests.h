/*
 * Declares the requests that read member stories, and those that read and release the kareshi
 * ones. Both reads post the same body, but only the member read can answer with routes and a
 * released battle. The two kareshi requests share an answer and go to a store of their own.
 */
#pragma once

#include "api/client/BaseYarboStandardRequest.h"
#include "api/userdata/UserLoveRoute.h"
#include "api/userdata/UserStoryMember.h"

// The hook of the member read uses `memberId` and `storyId` again when the answer comes, so they
// must stay unchanged until then.
struct StoryMemberReadPost : BaseYarboPostBody
{
    int memberId = 0;
    int storyId = 0;
    // An int used as a flag, like `onCollection`.
    int skip = 0;
    int skipPosition = 0;
    std::int64_t playTime = 0;
    int onCollection = 0; // 1: opened from the collection
    FIELDS(BaseYarboPostBody, memberId, storyId, skip, skipPosition, playTime, onCollection)
};

struct StoryMemberReadResponse : BaseYarboResponse
{
    Rows<UserStoryMemberModel> user_story_member;
    Rows<UserLoveRouteModel> user_love_route;
    int releaseBattleId = 0; // 0: none
    FIELDS(BaseYarboResponse, user_story_member, user_love_route, releaseBattleId)
};

class StoryMemberReadRequest
    : public BaseYarboStandardRequest<"api/story/read/member", StoryMemberReadPost, StoryMemberReadResponse>
{
    void OnYarboReceiveData() override;
};

struct StoryKareshiResponse : BaseYarboResponse
{
    // Rows of the member story type under another name; the name decides that they belong in
    // UserStoryKareshi.
    Rows<UserStoryMemberModel> user_story_kareshi;
    FIELDS(BaseYarboResponse, user_story_kareshi)
};

class StoryReadKareshiRequest
    : public BaseYarboStandardRequest<"api/story/read/kareshi", StoryMemberReadPost, StoryKareshiResponse>
{
    void OnYarboReceiveData() override;
};

// Only the two ids, as a release has no playing time or skipping to report.
struct StoryReleaseKareshiPost : BaseYarboPostBody
{
    int memberId = 0;
    int storyId = 0;
    FIELDS(BaseYarboPostBody, memberId, storyId)
};

class StoryReleaseKareshiRequest
    : public BaseYarboStandardRequest<"api/story/release/kareshi", StoryReleaseKareshiPost, StoryKareshiResponse>
{
    void OnYarboReceiveData() override;
};
