/*
 * Reads stories through the server's requests and checks what a first reading sets off, what a
 * second one leaves alone, and which stories are refused. Become chooses the account and can
 * prepare its progress by text commands, so each case starts from a known point in the story.
 */
#include "api/endpoints/EventSmrRequests.h"
#include "api/endpoints/StoryRequests.h"
#include "tests/support/Running.h"

TEST_CASE_FIXTURE(Running, "a route's story is rewarded once, clears its route and opens its battle")
{
    Become("beginner", "story love 101 101101");
    const int gems = Holds("1-101001");

    const auto first = Ask<StoryMemberReadRequest>({.memberId = 101, .storyId = 101101});
    CHECK(first.releaseBattleId == 101011);
    CHECK(first.user_love_route.at(0)->clearedLoveRouteId == 10102);
    // The id must be entered exactly once, not merely be present.
    CHECK(std::ranges::count(first.user_story_member.at(0)->readStoryIds, 101101) == 1);
    CHECK(Holds("1-101001") == gems + 10);

    // Reading again, even with skip set, succeeds but names no battle and pays no second 10 gems.
    CHECK(Ask<StoryMemberReadRequest>({.memberId = 101, .storyId = 101101, .skip = 1}).releaseBattleId == 0);
    CHECK(Holds("1-101001") == gems + 10);
}

TEST_CASE_FIXTURE(Running, "a story that is not released cannot be read")
{
    Become("beginner");
    // The member is the story id without its last three digits: 102003 / 1000 gives 102. The
    // requests thus name a matching member and are refused for the story's sake.
    for (const int storyId : {101102, 101202, 101203, 102003})
        CHECK(Try<StoryMemberReadRequest>({.memberId = storyId / 1000, .storyId = storyId}) != server::Code(0));
    CHECK(Try<StoryReadKareshiRequest>({.memberId = 101, .storyId = 10101}) != server::Code(0));
    CHECK(Try<StoryEventSmrReadRequest>({.eventId = 903, .storyId = 13}) != server::Code(0));
}
