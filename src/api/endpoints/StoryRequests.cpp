/*
 * Stores the progress that comes back when a story is read or released. For member stories it also
 * saves rewards and newly released battles locally, so that they survive until a page shows them.
 */
#include "api/endpoints/StoryRequests.h"

#include "api/client/AnswerChanges.h"
#include "api/localsave/LocalSaveLove.h"

void StoryMemberReadRequest::OnYarboReceiveData()
{
    const StoryMemberReadResponse& body = GetResultBody();
    Store<UserStoryMember>().Update(body.user_story_member);
    Store<UserLoveRoute>().Update(body.user_love_route);

    // The member page and the tutorial show these when they open next.
    LocalSaveLove& love = LocalSaveLove::Instance();
    // Taken from the posted body, because the answer does not name the member or story as fields
    // of its own.
    const int memberId = requestBody.memberId;
    if (!body.changes->reward.empty())
        love.readStoryDataList.push_back(
            {.memberId = memberId, .stroyId = requestBody.storyId, .reward = body.changes->reward});
    // Independent of the reward: an answer without a reward but with battle 12 adds one battle
    // entry and no story entry.
    if (body.releaseBattleId != 0)
        love.releaseBattleDataList.push_back({.memberId = memberId, .battleId = body.releaseBattleId});
    // Saves once for both lists, and not at all when neither grew.
    if (!body.changes->reward.empty() || body.releaseBattleId != 0)
        love.Save();
}

void StoryReadKareshiRequest::OnYarboReceiveData()
{
    Store<UserStoryKareshi>().Update(GetResultBody().user_story_kareshi);
}

void StoryReleaseKareshiRequest::OnYarboReceiveData()
{
    Store<UserStoryKareshi>().Update(GetResultBody().user_story_kareshi);
}
