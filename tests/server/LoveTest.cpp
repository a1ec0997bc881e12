/*
 * Walks through the members' love routes, turning points and boyfriend stories, and checks their
 * order and their price in keys. The smaller tests set up one situation with Prepare and look at
 * what is refused there. The last one plays each member's route from the master tables, feeding
 * the ids from one answer or table row into the next request. It gives no keys on the way, so a
 * route that costs more than it pays stops the test.
 */
#include "api/endpoints/BattleRequests.h"
#include "api/endpoints/ChallengeRequests.h"
#include "api/endpoints/LoveRequests.h"
#include "api/endpoints/StoryRequests.h"
#include "masterdata/Cells.h"
#include "masterdata/Master.h"
#include "masterdata/tables/KareshiStory.h"
#include "masterdata/tables/LoveRoute.h"
#include "tests/support/Running.h"

namespace
{

// The zero code of a request that went through. Comparing with it leaves open which refusal came.
constexpr server::Code accepted{};

}

TEST_CASE_FIXTURE(Running, "a route is released in its turn, after its battle, and for its keys")
{
    Become("veteran");
    const int keys = Holds("4-2101");
    const LoveRoutePost next{.loveRouteId = 10104, .memberId = 101};
    CHECK(Try<LoveRouteReleaseRequest>(next) != accepted);

    // With the battle cleared and the keys taken away, the missing keys are what still stands in
    // the way.
    Prepare("cleared 101 101021");
    Prepare(fmt::format("take 4-2101-{}", Holds("4-2101")));
    CHECK(Try<LoveRouteReleaseRequest>(next) != accepted);

    Prepare(fmt::format("give 4-2101-{}", keys));
    // Keys are back, but 10105 would skip 10104, and the talk belongs to a route that isn't
    // released yet.
    CHECK(Try<LoveRouteReleaseRequest>({.loveRouteId = 10105, .memberId = 101}) != accepted);
    CHECK(Try<LoveKeyTalkReadRequest>({.memberId = 101, .keytalkId = 1011}) != accepted);
    Ask<LoveRouteReleaseRequest>(next);
    CHECK(Try<LoveRouteReleaseRequest>(next) != accepted);
    // Two keys for the one release; the refused attempts took nothing.
    CHECK(Holds("4-2101") == keys - 2);
}

TEST_CASE_FIXTURE(Running, "who read the tutorial's stories before these had routes goes on behind them")
{
    // One stored state and what Info must make of it. The ids in read are written both as released
    // and as read stories.
    struct Old
    {
        const char* who;
        int released, cleared;
        std::vector<int> read;
        std::pair<int, int> now; // released and cleared
    };
    // Stories 105001 and 105002 now belong to routes 1051 and 1052, which come before 10501. A
    // player at 10501 with nothing cleared is therefore given 1052 as cleared, while the two who
    // are further on keep their numbers.
    const std::vector<Old> players = {
        {"has only seen the third story open", 10501, 0, {}, {10501, 1052}},
        {"has read on", 10502, 10502, {105003, 105101}, {10502, 10502}},
        {"stands at his turning point", 10504, 10503, {105003, 105101, 105102, 105201}, {10504, 10503}},
        {"knows the prologue", 0, 0, {105001}, {1051, 1051}},
        {"has just chosen him", 0, 0, {105002}, {1052, 1052}},
    };
    Become("veteran");
    for (const Old& old : players)
    {
        CAPTURE(old.who);
        Prepare(
            fmt::format(R"(set user_love_route [{{"memberId":105,"releasedLoveRouteId":{},"clearedLoveRouteId":{}}}])",
                        old.released, old.cleared));
        Prepare(
            fmt::format(R"(set user_story_member [{{"memberId":105,"releasedStoryIds":[{0}],"readStoryIds":[{0}]}}])",
                        fmt::join(old.read, ",")));
        const auto routes = Info().user_love_route;
        REQUIRE(routes.size() == 1);
        CHECK(std::pair(routes[0]->releasedLoveRouteId, routes[0]->clearedLoveRouteId) == old.now);
    }
    // The last player stands at 1052, so 10501 must be the next route open to him.
    Ask<LoveRouteReleaseRequest>({.loveRouteId = 10501, .memberId = 105});
}

TEST_CASE_FIXTURE(Running, "every member's turning point has a way to each of its battles")
{
    Become("veteran");
    for (int member = 101; member <= 106; ++member)
    {
        CAPTURE(member);
        const auto post = [&](std::vector<int> hintIds)
        { return LoveTurningpointJudgePost{.loveRouteId = member * 100 + 4, .memberId = member, .hintIds = hintIds}; };
        Prepare(fmt::format("routes {0} 5\nturning {0} 2", member));
        // The hints are in order here, but the third talk hasn't been read. Reading it below
        // removes that obstacle.
        CHECK(Try<LoveTurningpointJudgeRequest>(post({1, 3, 4})) != accepted);
        Ask<LoveKeyTalkReadRequest>({.memberId = member, .keytalkId = member * 10 + 3});
        // Hints come in pairs, one pair to a talk: 1 or 2, 3 or 6, 4 or 5. This choice takes both
        // of the first pair and none of the second.
        CHECK(Try<LoveTurningpointJudgeRequest>(post({1, 2, 4})) != accepted);

        // Tries all eight valid choices, which also means that the judgement can be repeated. For
        // member 101 they must lead to 1011, 1012 and 1013, with none left out.
        std::set<int> battles;
        for (const int first : {1, 2})
            for (const int second : {3, 6})
                for (const int third : {4, 5})
                    battles.insert(Ask<LoveTurningpointJudgeRequest>(post({first, second, third}))
                                       .user_love_route.at(0)
                                       ->occurrencedBranchBattleId);
        CHECK(battles == std::set{member * 10 + 1, member * 10 + 2, member * 10 + 3});
    }
}

TEST_CASE_FIXTURE(Running, "boyfriend stories are released in order, each paid once")
{
    Become("veteran");
    const int keys = Holds("4-2301");
    CHECK(Try<StoryReleaseKareshiRequest>({.memberId = 101, .storyId = 10102}) != accepted);
    Ask<StoryReleaseKareshiRequest>({.memberId = 101, .storyId = 10101});
    CHECK(Try<StoryReleaseKareshiRequest>({.memberId = 101, .storyId = 10101}) != accepted);
    Ask<StoryReleaseKareshiRequest>({.memberId = 101, .storyId = 10102});
    // Story 10102 had to wait for 10101, and the two releases cost one key each. The refused
    // attempts were free.
    CHECK(Holds("4-2301") == keys - 2);
}

TEST_CASE_FIXTURE(Running, "each member's route is played to his boyfriend stories with just the keys that it gives")
{
    Become("beginner", "level 30\ngive 4-2101-1\ndid ReadStory 3 101003 101"); // as the tutorial leaves her
    for (int member = 101; member <= 106; ++member)
    {
        CAPTURE(member);
        const auto read = [&](int storyId)
        {
            StoryMemberReadPost post{.memberId = member};
            post.storyId = storyId;
            return post;
        };
        // Returns the battle that the story opens, or 0 if there is none.
        const auto readLove = [&](int storyId) { return Ask<StoryMemberReadRequest>(read(storyId)).releaseBattleId; };
        std::vector<DTOLoveRoute> routes;
        std::vector<DTOKareshiStory> kareshiStories;
        // Copies the rows out of the master tables, so that they can be used after Act has ended.
        Act(
            [&](server::Call&)
            {
                routes = Master<LoveRouteMasterAccessor>().All(member);
                kareshiStories = Master<KareshiStoryMasterAccessor>().All(member);
            });

        // Member 101 has his first three routes behind him, so the loop begins with his fourth.
        const int cleared = member == 101 ? 3 : 0; // by the tutorial
        for (const DTOLoveRoute& route : routes | std::views::drop(cleared))
        {
            CAPTURE(route.id);
            // Stamina is filled up before each route, so that a failure points to the keys or the
            // order.
            Prepare("stamina 100");
            Ask<LoveRouteReleaseRequest>({.loveRouteId = route.id, .memberId = member});
            if (const int battleId = readLove(route.releaseStoryId))
            {
                Ask<BattleLoveStartRequest>({{}, battleId, member, 1});
                Ask<BattleLoveEndRequest>({{}, battleId, member, 1, 3, 5});
            }
            // A route without branch battles ends here; the rest of the loop plays a turning
            // point.
            if (route.branchBattleId.empty())
                continue;

            for (const int talkId : {route.keytalkId1, route.keytalkId2, route.keytalkId3})
                Ask<LoveKeyTalkReadRequest>({.memberId = member, .keytalkId = talkId});
            readLove(route.betweenStoryId);
            // The alternatives are separated by |, and the hints within one by -. The first
            // alternative is played, so the first branch battle and the first branch story have to
            // be taken with it further down.
            const std::vector<int> needed = Cells::Ints(Cells::Split(route.turningpoint, '|').front(), '-');
            std::vector<int> hintIds;
            for (const std::string_view ofTalk : Cells::Split(route.keytalkHints, '|'))
            {
                const std::vector<int> two = Cells::Ints(ofTalk, '-');
                // The count is 1 if the talk's second hint is needed and 0 otherwise, which makes
                // it the index of the right hint. If 2, 3 and 4 are needed, the talk "1-2" gives 2
                // and "3-6" gives 3.
                hintIds.push_back(two.at(std::ranges::count(needed, two.at(1))));
            }
            Ask<LoveTurningpointJudgeRequest>({.loveRouteId = route.id, .memberId = member, .hintIds = hintIds});
            const int battleId = Cells::Ints(route.branchBattleId, '|').front();
            Ask<BattleBranchStartRequest>({{}, battleId, member, 1});
            Ask<BattleBranchEndRequest>({{}, battleId, member, 1, 3, 5});
            readLove(Cells::Ints(route.branchStoryId, '|').front());
        }

        REQUIRE(!kareshiStories.empty());
        // Follows the table's order, since a story can't be released before the one ahead of it.
        for (const DTOKareshiStory& story : kareshiStories)
        {
            Ask<StoryReleaseKareshiRequest>({.memberId = member, .storyId = story.id});
            Ask<StoryReadKareshiRequest>(read(story.id));
        }
        // Exactly one of each voice: for member 102 these are 102001 to 102008.
        for (int voice = 1; voice <= 8; ++voice)
            CHECK_MESSAGE(Holds(fmt::format("11-{}", member * 1000 + voice)) == 1, "voice ", voice);

        // Two ids for each member: 101 has 10 and 11, 103 has 14 and 15.
        const int storyMission = 10 + (member - 101) * 2; // the first of its two steps
        for (const int step : {storyMission, storyMission + 1})
            CHECK(Try<ChallengeReceiveRequest>({.challengeType = "COMMON", .challengeDetailIds = {step}}) == accepted);
        // The key's id moves with the member, so 103 uses 2103 and 2303. Too few keys would have
        // failed above, and this finds those left over.
        for (const int firstKey : {2101, 2301})
            CHECK_MESSAGE(Holds(fmt::format("4-{}", firstKey + member - 101)) == 0, "a key that opens nothing");
    }
}
