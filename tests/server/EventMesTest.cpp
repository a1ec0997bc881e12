/*
 * Plays the lane story event: a run chooses a lane, then releases, answers and reads four
 * chapters, and the hearts gathered on the way decide its ending. Lanes wraps these requests, and
 * Play strings them together in the order the server demands. The tests cover the endings and
 * their rewards, the conditions for a chapter, the counting of hearts, and the battles with their
 * skips and terms.
 */
#include "api/endpoints/EventMesBattleRequests.h"
#include "api/endpoints/EventMesRequests.h"
#include "api/endpoints/EventMesStoryRequests.h"
#include "tests/support/Running.h"

using server::Code;

namespace
{

constexpr int mesEvent = 902;

struct Lanes : Running
{
    Lanes() { Become("veteran"); }

    Code Release(int storyId) { return Try<EventMesStoryReleaseRequest>({.eventId = mesEvent, .storyId = storyId}); }
    Code ChooseLane(int laneId) { return Try<EventMesLaneChoiceRequest>({.eventId = mesEvent, .laneId = laneId}); }
    auto Read(int storyId) { return Ask<EventMesStoryReadRequest>({.eventId = mesEvent, .storyId = storyId}); }
    // Hides the Info of Running: in these tests it asks for the state of the event, not for the
    // player.
    auto Info() { return Ask<EventMesUserInfoRequest>({.eventId = mesEvent}); }

    auto Answer(int storyId, int choiceId, int hearts)
    {
        return Ask<EventMesStoryChoiceRequest>(
            {.eventId = mesEvent, .storyId = storyId, .choiceId = choiceId, .heartPoint = hearts});
    }

    /// A whole run; gives the ending that it has led to, and reads it.
    int Play(int laneId, std::array<int, 4> hearts)
    {
        REQUIRE(ChooseLane(laneId) == Code{});
        int ending = 0;
        for (int chapter = 0; chapter < 4; ++chapter)
        {
            const int storyId = laneId * 100 + chapter + 1;
            REQUIRE(Release(storyId) == Code{});
            Answer(storyId, 1, hearts[chapter]);
            // Reading a chapter releases what follows it. The value is overwritten each time, so
            // after the fourth chapter, 104 in lane 1, it holds the ending, such as 114.
            ending = Read(storyId).event_mes_user_story_process.releaseStoryIds.back();
        }
        // Closes the run; while one is open, another lane cannot be chosen.
        Read(ending);
        return ending;
    }
};

} // namespace

TEST_CASE_FIXTURE(Lanes, "the love ranks last for every ending of every lane, and each is rewarded once")
{
    Prepare("points 902 150000");
    const int laneTickets = Holds("7-7002");
    const int lastTickets = Holds("7-7003");
    for (int lane = 1; lane <= 3; ++lane)
    {
        // The sums of hearts are 20, 50, 80 and 90, from the lowest love rank to the highest, so
        // every run reaches an ending not seen before.
        CHECK(Play(lane, {5, 5, 5, 5}) == lane * 100 + 14);
        CHECK(Play(lane, {20, 20, 5, 5}) == lane * 100 + 13);
        CHECK(Play(lane, {20, 20, 20, 20}) == lane * 100 + 12);
        CHECK(Play(lane, {30, 20, 20, 20}) == lane * 100 + 11);
    }
    CHECK(Holds("7-7002") == laneTickets + 3 + 1); // for each lane, and for the eighth ending
    CHECK(Holds("7-7003") == lastTickets + 1);

    CHECK(Read(311).changes->reward.empty());
    CHECK(Info().event_mes_user_status.totalClearEndCount == 12);
    REQUIRE(ChooseLane(1) == Code{});
    // The 48 chapters of the twelve runs have used the points up so far that not even a first
    // chapter can be paid.
    CHECK(Release(101) == Code::Lacking);
}

TEST_CASE_FIXTURE(Lanes, "a chapter needs its lane, the chapter before it and its love rank")
{
    CHECK(Release(101) == Code::Impossible);
    REQUIRE(ChooseLane(1) == Code{});
    CHECK(ChooseLane(2) == Code::Impossible);
    CHECK(Release(201) == Code::Impossible);
    CHECK(Release(111) == Code::Impossible);
    CHECK(Release(101) == Code{});
    // Releasing chapter 101 is not enough; it has to be read within the run.
    CHECK(Release(102) == Code::Impossible);

    // From the collection it does not count for the run.
    Ask<EventMesStoryReadRequest>({.eventId = mesEvent, .storyId = 101, .isCollection = true});
    CHECK(Release(102) == Code::Impossible);
    Read(101);
    // One point short. The refused release spends nothing, since a single further point is enough.
    Prepare("points 902 399");
    CHECK(Release(102) == Code::Lacking);
    Prepare("points 902 1");
    CHECK(Release(102) == Code{});
}

TEST_CASE_FIXTURE(Lanes, "only the first answer in a chapter of a run earns hearts")
{
    // Puts the player into lane 1 with 5 hearts and the first chapter answered, which is why
    // choice 1 already stands in the list below.
    Prepare("points 902 2000\nlane 902 1 5");
    CHECK(Try<EventMesStoryChoiceRequest>({.eventId = mesEvent, .storyId = 102, .choiceId = 1}) == Code::Impossible);
    Release(102);
    for (const int hearts : {-1, 31})
        CHECK(Try<EventMesStoryChoiceRequest>(
                  {.eventId = mesEvent, .storyId = 102, .choiceId = 1, .heartPoint = hearts}) == Code::Impossible);
    Answer(102, 3, 20);
    // The second answer is accepted but changes nothing: 5 + 20 = 25 hearts, and choice 3 stays.
    const auto again = Answer(102, 2, 30).event_mes_user_story_process;
    CHECK(again.heartPoint == 25);
    CHECK(again.choiceIds == std::vector{1, 3});
}

TEST_CASE_FIXTURE(Lanes, "a stage of the lane story event is skipped once it is cleared, until play ends")
{
    Prepare("give 9-90201-5-902");
    const auto Skip = [&]
    {
        EventBattleSkipPostData post{.eventId = mesEvent, .battleId = 1, .deckNo = 1};
        post.consumeItem.itemId = 90201;
        post.consumeItem.quantity = 2;
        return Try<EventMesBattleSkipRequest>(post);
    };
    const auto Fight = [&](int isWon)
    {
        Ask<EventMesBattleStartRequest>({.eventId = mesEvent, .battleId = 1, .deckNo = 1});
        return Ask<EventMesBattleEndRequest>(
            {.eventId = mesEvent, .battleId = 1, .isBattleClear = isWon, .turn = 3, .survivedNumber = 5});
    };
    // A lost battle earns no points and does not open the skip.
    CHECK(Fight(0).event_mes_user_point.point == 0);
    CHECK(Skip() == Code::Impossible);

    const int gems = Holds("1-101001");
    const int points = Fight(1).event_battle_result.afterPoint;
    CHECK(points >= 120);
    Fight(1);
    CHECK(Holds("1-101001") == gems + 20);
    CHECK(Skip() == Code{});
    // Two wins and one skip with two items make four times the points, whereas the 20 gems came
    // with the first win only.
    CHECK(Info().event_mes_user_point.point == 4 * points);

    // A battle that ends in the grace period counts for the term's missions too.
    SetClock(14, "22:55");
    Ask<EventMesBattleStartRequest>({.eventId = mesEvent, .battleId = 1, .deckNo = 1});
    SetClock(14, "23:05");
    Ask<EventMesBattleEndRequest>(
        {.eventId = mesEvent, .battleId = 1, .isBattleClear = 1, .turn = 3, .survivedNumber = 5});
    const auto terms = Info().event_mes_user_challenge;
    REQUIRE(terms.size() == 2);
    // The four earlier results fell into the first term, so the second holds this one battle.
    CHECK(terms[1]->point == points);

    SetClock(15);
    // Three of the five items are left, so it is the date that refuses the skip.
    CHECK(Skip() == Code::EventOver);
}
