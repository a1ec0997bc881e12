/*
 * Checks the story rules of an event's lanes against a small made-up event 7. The fixture loads
 * the event's tables, and its helper writes the three stores that hold the player's points, run
 * count and stories, so a case sets its whole state before it asks the rules anything. The
 * expected numbers follow from the thresholds in those tables, so the two have to be changed
 * together.
 */
#include "rules/EventMesStoryUtil.h"

#include "api/userdata/EventMesUserPoint.h"
#include "api/userdata/EventMesUserStatus.h"
#include "api/userdata/EventMesUserStoryProcess.h"
#include "api/userdata/Store.h"
#include "core/util/GameClock.h"
#include "masterdata/tables/EventMesLane.h"
#include "masterdata/tables/EventMesStoryEpisode.h"
#include "tests/MasterTables.h"

#include <doctest/doctest.h>

using namespace EventMesStoryUtil;

namespace
{

struct Lane
{
    // Clock and server data are global, so both are put back for the next test. This body runs
    // before the member tables is destroyed.
    ~Lane()
    {
        GameClock::source = nullptr;
        ServerData::Reset();
    }

    // Writes all three stores together, so that a case in a loop inherits no points, run or
    // stories from the case before it.
    static void Be(int points, int loopCount, std::vector<int> released, std::vector<int> read, int laneId = 4)
    {
        Store<EventMesUserPoint>().Update({.point = points});
        Store<EventMesUserStatus>().Update({.userId = "1", .loopCount = loopCount});
        Store<EventMesUserStoryProcess>().Update(
            {.userId = "1", .strategyLaneId = laneId, .readStoryIds = read, .releaseStoryIds = released});
    }

    // Lane 4 stands before lane 1 so that table order and id order differ. Of the four episodes
    // two are ordinary chapters and two are endings, and a run shows only one ending.
    MasterTables tables{
        {"/events", R"([{"id": 7, "type": "mes", "endAt": "2026-06-14 22:59:59"}])"},
        {"/event/mes/7/lane", R"([{"id": 4}, {"id": 1}])"},
        {"/event/mes/7/loverank", R"([{"id": 1, "rank": 1, "eventPoint": 0}, {"id": 2, "rank": 2, "eventPoint": 100},
                                      {"id": 3, "rank": 3, "eventPoint": 300}, {"id": 4, "rank": 4, "eventPoint": 600}])"},
        {"/event/mes/7/story/condition/loverank", R"([{"id": 1, "number": 1}, {"id": 2, "number": 2}])"},
        {"/event/mes/7/story/condition/endbranch", R"([{"id": 1, "heartMax": 60}, {"id": 2, "heartMax": 20}])"},
        {"/event/mes/7/story/episode", R"([
            {"id": 1, "laneId": 4, "conditionLoveRankId": 1}, {"id": 2, "laneId": 4, "conditionLoveRankId": 2},
            {"id": 8, "laneId": 4, "endCategoryId": 1}, {"id": 9, "laneId": 4, "endCategoryId": 2}])"}};
};

} // namespace

TEST_CASE_FIXTURE(Lane, "the love gauge runs from rank to rank, and is full at the top")
{
    // 100 points open rank 2, so its gauge starts empty instead of showing rank 1 as full. At 150
    // the gauge is (150 - 100) / (300 - 100) = 0.25, and 150 points are missing to 300.
    CHECK(GetLoveRank(7, 100).Gauge() == 0);
    CHECK(GetLoveRank(7, 150).Gauge() == 0.25f);
    CHECK(GetLoveRank(7, 150).Remaining() == 150);
    // Rank 4 at 600 points has no successor to measure against, so the gauge stays full with
    // nothing remaining, however many points are added.
    for (const int points : {600, 9999})
    {
        CHECK(GetLoveRank(7, points).Gauge() == 1);
        CHECK(GetLoveRank(7, points).Remaining() == 0);
    }
}

TEST_CASE_FIXTURE(Lane, "what a lane has for the player next")
{
    // A toRelease of 0 means that no chapter can be opened now. That happens when an opened
    // chapter is still unread, when points are short, or when only the ending is left.
    const struct
    {
        const char* name;
        int points, loopCount;
        std::vector<int> released, read;
        int toRelease, finalChapter;
        bool isFinished, hasUnread;
    } cases[] = {
        {"a new run", 0, 0, {}, {}, 1, 8, false, true},
        {"no rank opens a chapter past an unread one", 600, 0, {1}, {}, 0, 8, false, true},
        {"a point short", 99, 0, {1}, {1}, 0, 8, false, false},
        {"the rank reached", 100, 0, {1}, {1}, 2, 8, false, true},
        {"a second run asks for more", 300, 1, {1}, {1}, 0, 8, false, false},
        {"the ending waits", 100, 0, {1, 2, 9}, {1, 2}, 0, 9, false, true},
        {"the ending is read", 100, 0, {1, 2, 9}, {1, 2, 9}, 0, 9, true, true},
    };
    for (const auto& c : cases)
    {
        INFO(std::string(c.name));
        Be(c.points, c.loopCount, c.released, c.read);
        const DTOEventMesStoryEpisode* next = GetChapterToRelease(7, 4);
        CHECK((next ? next->id : 0) == c.toRelease);
        CHECK(IsRunFinished(7) == c.isFinished);
        CHECK(ExistUnReadStory(7) == c.hasUnread);
        const std::vector<Chapter> chapters = GetChapters(7, 4);
        // The lines below index the list, so a wrong size has to stop the test here.
        REQUIRE(chapters.size() == 3);
        // The second run goes on where the ranks of the first stopped: chapter 2 needs rank 2 in
        // the first run and rank 4 in the second. That is 600 points, which is why 300 open
        // nothing there.
        CHECK(chapters[1].releaseRank == 2 + 2 * c.loopCount);
        // Ending 8 stands in the last place until ending 9 is among the released stories.
        CHECK(chapters[2].data->id == c.finalChapter);
    }
}

TEST_CASE_FIXTURE(Lane, "a further run is within reach as long as the love rank for its first chapter is")
{
    // After run 0 the next first chapter needs rank 3, so 300 points. After run 1 it would need
    // rank 5, which the table lacks, so even an event that is still open does not help.
    const struct
    {
        const char* name;
        int day, points, loopCount;
        bool isWithinReach;
    } cases[] = {
        {"the points can still be earned", 14, 0, 0, true},
        {"the event has ended a point short", 15, 299, 0, false},
        {"the event has ended, and the rank is reached", 15, 300, 0, true},
        {"there is no such rank", 14, 600, 1, false},
    };
    for (const auto& c : cases)
    {
        INFO(std::string(c.name));
        // The clock reads the day through a reference into cases, so it must not be asked after
        // this test. The fixture's destructor drops it.
        GameClock::source = [&] { return DateTime(2026, 6, c.day); };
        Be(c.points, c.loopCount, {1, 2, 9}, {1, 2, 9});
        CHECK(IsRunWithinReach(7, 4) == c.isWithinReach);
    }
}

TEST_CASE_FIXTURE(Lane, "before a lane is chosen the table's first one is shown")
{
    Be(0, 0, {}, {}, 0);
    CHECK(GetShownLane(7).id == 4);
}

TEST_CASE_FIXTURE(Lane, "the heart of a run fills towards the most that any ending asks for")
{
    // The larger heartMax, 60, is the measure: 30 / 60 = 0.5. The value is not capped, so 90
    // hearts give 1.5.
    for (const auto [hearts, fill] : {std::pair{0, 0.f}, {30, 0.5f}, {90, 1.5f}})
    {
        Store<EventMesUserStoryProcess>().Update({.userId = "1", .heartPoint = hearts});
        CHECK(GetHeartGaugeValue(7) == fill);
    }
}

TEST_CASE("an answer is ranked among those offered, and shares the lower place with its equals")
{
    // The rank is the number of offered values below the chosen one. An answer that was not
    // offered gets 0: 5 against 3 and 8 is not ranked 1.
    const struct
    {
        std::vector<int> offered;
        int chosen;
        int rank;
    } cases[] = {{{10, 0, 5}, 10, 2}, {{0, 5, 5}, 5, 1}, {{3, 3, 8}, 3, 0}, {{3, 8}, 8, 1}, {{3, 8}, 5, 0}, {{}, 5, 0}};
    for (const auto& c : cases)
        CHECK(ChoiceStoryResultType(c.offered, c.chosen) == c.rank);
}
