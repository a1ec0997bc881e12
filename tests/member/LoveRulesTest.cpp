/*
 * These cases check what a player may see and do next along a member's love routes, in the
 * boyfriend chapters, among a battle's hints and in the album. Most of them first fill the master
 * tables, then build a Player, which sets the shared server data and the clock, and only then ask
 * the rules under test, since those read both from global state. The expected lists are written as
 * short strings, so that one comparison covers order, locks and gaps at once.
 */
#include "api/userdata/Store.h"
#include "api/userdata/UserLoveRoute.h"
#include "api/userdata/UserStoryMember.h"
#include "core/util/GameClock.h"
#include "member/album/AlbumContents.h"
#include "member/love/HintChoice.h"
#include "member/love/LoveProgress.h"
#include "tests/MasterTables.h"

using namespace LoveProgress;
using enum LoveStoryState;

namespace
{

/// A normal route, one with a turning point, and one that begins in 2031.
constexpr const char* routes = R"([
    {"id": 11, "type": 1, "nextRouteId": 12, "releaseStoryId": 1, "consumeItem": "4-9-1", "startAt": "2020-01-01 00:00:00"},
    {"id": 12, "type": 2, "nextRouteId": 13, "releaseStoryId": 2, "consumeItem": "4-9-2", "startAt": "2020-01-01 00:00:00",
     "keytalkId1": 1, "keytalkId2": 2, "keytalkId3": 3, "betweenStoryId": 3, "branchStoryId": "4|5",
     "nextStoryReleaseScheduleText": "in spring"},
    {"id": 13, "type": 1, "releaseStoryId": 6, "consumeItem": "4-9-3", "startAt": "2031-01-01 00:00:00",
     "nextStoryReleaseScheduleText": "completed"}])";

// What the server would hold for member 1, at noon on 15 June of the given year. The defaults
// describe a player without any record, so a case names only what differs.
struct Progress
{
    int year = 2030;
    int released = 0; // 0: no record
    int cleared = 0;
    std::vector<int> read;
    std::vector<int> talks;
    int branchBattle = 0;
};

// Puts the global server data and clock into the state of one case for as long as it lives. Two of
// them must not overlap, because each resets what the other has set.
struct Player
{
    explicit Player(const Progress& progress)
    {
        ServerData::Reset();
        // The year is captured by value because the clock is asked after the constructor has
        // returned, when a temporary Progress such as the one in Player({}) is gone.
        GameClock::source = [year = progress.year]
        { return DateTime::Parse(fmt::format("{}-06-15 12:00:00", year)).value(); };
        // Leaves both stores empty, which is not the same as a record with zeros in it.
        if (progress.released == 0)
            return;
        Store<UserLoveRoute>().Update(
            {MakeRow(UserLoveRouteModel{.memberId = 1,
                                        .releasedLoveRouteId = progress.released,
                                        .clearedLoveRouteId = progress.cleared,
                                        .readKeytalkIds = progress.talks,
                                        .occurrencedBranchBattleId = progress.branchBattle})});
        Store<UserStoryMember>().Update(
            {MakeRow(UserStoryMemberModel{.memberId = 1, .readStoryIds = progress.read, .releasedStoryIds = {1}})});
    }
    // Without this the next test would start with this player's rows and clock.
    ~Player()
    {
        ServerData::Reset();
        GameClock::source = nullptr;
    }
};

/// "4 talks 2 (1)": stories by their ids, locked ones in brackets.
std::string Describe(const std::vector<StoryEntry>& list)
{
    std::string text;
    // The state is asked before the lock, so talks and the closing "soon" are shown as words
    // whether released or not. Only the other entries show an id, bare or in brackets.
    for (const StoryEntry& entry : list)
        text += (text.empty() ? "" : " ") + (entry.loveStoryState == KeyTalk      ? "talks"
                                             : entry.loveStoryState == ComingSoon ? "soon"
                                             : entry.isReleased                   ? std::to_string(entry.storyId)
                                                                                  : fmt::format("({})", entry.storyId));
    return text;
}

} // namespace

TEST_CASE("the next step and the story list follow the player along a route")
{
    const MasterTables tables({{"/love/route/1", routes}});
    const struct
    {
        // Each case goes a step further along 11, 12 and 13. Reading story 1 is not what opens
        // route 12: the tutorial case has cleared 11 with nothing read and gets the same step and
        // list. On route 12 the talks must all be read before the turning point, and a battle that
        // has occurred takes its place. Route 13 waits for its start in 2031.
        const char* name;
        Progress progress;
        int routeId;
        LoveStoryState state; // the end, where there is one
        // Empty where there is nothing to pay, either because the route is already released or
        // because there is no further one yet.
        const char* cost;
        // The newest entry comes first. The talks join the list once route 12 is cleared; until
        // then they are only the next step.
        const char* list;
    } cases[]{
        {"no route has begun", {.year = 2019}, 0, ComingSoon, "", ""},
        {"a stranger", {}, 11, Story, "4-9-1", ""},
        {"paid but unread", {.released = 11}, 11, Story, "", "(1)"},
        {"read", {.released = 11, .cleared = 11, .read = {1}}, 12, Story, "4-9-2", "(2) 1"},
        {"led past it by the tutorial", {.released = 11, .cleared = 11}, 12, Story, "4-9-2", "(2) 1"},
        {"no talk read", {.released = 12, .cleared = 11, .read = {1, 2}}, 12, KeyTalk, "", "(4) 2 1"},
        {"two talks read",
         {.released = 12, .cleared = 11, .read = {1, 2}, .talks = {1, 3}},
         12,
         KeyTalk,
         "",
         "(4) 2 1"},
        {"all talks read",
         {.released = 12, .cleared = 11, .read = {1, 2}, .talks = {1, 2, 3}},
         12,
         TurningPoint,
         "",
         "(4) 2 1"},
        {"a battle waits",
         {.released = 12, .cleared = 11, .read = {1, 2}, .talks = {1, 2, 3}, .branchBattle = 7},
         12,
         Story,
         "",
         "(4) 2 1"},
        {"the success is unread", {.released = 12, .cleared = 12, .read = {1, 2}}, 12, ComingSoon, "", "(4) talks 2 1"},
        {"the next has not begun",
         {.released = 12, .cleared = 12, .read = {1, 2, 4}},
         12,
         ComingSoon,
         "",
         "soon 4 talks 2 1"},
        {"it has",
         {.year = 2031, .released = 12, .cleared = 12, .read = {1, 2, 4}},
         13,
         Story,
         "4-9-3",
         "(6) 4 talks 2 1"},
        {"the end",
         {.year = 2031, .released = 13, .cleared = 13, .read = {1, 2, 4, 6}},
         13,
         Completed,
         "",
         "6 4 talks 2 1"},
    };
    for (const auto& test : cases)
    {
        INFO(std::string(test.name));
        // Made anew for each case, so that nothing read or released in one case reaches the next.
        const Player player(test.progress);
        const NextStep step = GetNextStep(1);
        CHECK(step.routeId == test.routeId);
        // A step either has an end, ComingSoon or Completed, or leads to a scene whose state
        // counts instead.
        CHECK(step.end.value_or(step.nextSceneData.loveStoryState) == test.state);
        CHECK(step.nextSceneData.battleId == test.progress.branchBattle);
        CHECK(step.cost == test.cost);
        // A route is to be released exactly when the step names a cost. A player who has paid for
        // 11 but not read it has no cost, and so must not pay again.
        CHECK(ShouldReleaseLoveRoute(1, step.routeId) == !step.cost.empty());
        CHECK(Describe(CreateLoveStoryDataList(1)) == test.list);
        // The full number, as in "6 4 talks 2 1", whatever the player has reached and even in
        // 2019, before the first route begins.
        CHECK(CountLoveStories(1) == 5);
    }
}

TEST_CASE("boyfriend stories stand under the chapters that run, and open one after another")
{
    const MasterTables tables({
        {"/kareshi/chapter",
         R"([{"id": 1, "name": "old", "startAt": "2020-01-01 00:00:00", "endAt": "2040-01-01 00:00:00"},
                                 {"id": 2, "name": "over", "startAt": "2020-01-01 00:00:00", "endAt": "2021-01-01 00:00:00"},
                                 {"id": 3, "name": "not his", "startAt": "2020-01-01 00:00:00", "endAt": "2040-01-01 00:00:00"},
                                 {"id": 4, "name": "new", "startAt": "2020-01-01 00:00:00", "endAt": "2040-01-01 00:00:00"}])"},
        {"/kareshi/story/1",
         R"([{"id": 11, "chapterId": 1, "chapterOrder": 1}, {"id": 12, "chapterId": 1, "chapterOrder": 2},
                                 {"id": 21, "chapterId": 2, "chapterOrder": 1},
                                 {"id": 41, "chapterId": 4, "chapterOrder": 1}, {"id": 42, "chapterId": 4, "chapterOrder": 2}])"},
    });
    const Player player({});
    // Has to follow the Player, whose constructor empties the server data.
    Store<UserStoryKareshi>().Update({MakeRow(UserStoryMemberModel{.memberId = 1, .releasedStoryIds = {11}})});

    std::string rows;
    // A row with storyId 0 is the heading of a chapter; a minus marks a story that is out of
    // reach.
    for (const KareshiEntry& row : CreateKareshiStoryList(1))
        rows += row.storyId == 0 ? row.chapterTitle + ": "
                                 : fmt::format("{}{} ", row.storyId, IsKareshiStoryInReach(row) ? "" : "-");
    // Chapter 2 ended in 2021 and chapter 3 has no story of this member, so neither gets a
    // heading. 12 is in reach because 11 is released, and 41 because it is the first of its
    // chapter, but 42 has to wait for 41.
    CHECK(rows == "new: 41 42- old: 11 12 ");
    CHECK(CreateKareshiStoryList(2).empty());
}

TEST_CASE("hints are chosen line by line, and a combination that was tried does not start")
{
    // Hints are chosen by their position from 1 on, two to a line: 1 and 2 are hints 5 and 6, 3
    // and 4 are 8 and 9. The tried combination comes in any order and is kept sorted.
    HintChoice choice({5, 6, 8, 9, 12, 13}, {"12,5,8"});
    CHECK(choice.History() == std::vector<std::vector<int>>{{5, 8, 12}});
    // Only the first line is open until something is chosen in it.
    CHECK((choice.IsAvailable(2) && !choice.IsAvailable(3)));

    choice.Choose(1);
    choice.Choose(3);
    CHECK((choice.IsAvailable(6) && !choice.CanStart() && !choice.IsCleard()));
    choice.Choose(5);
    // Positions 1, 3 and 5 are hints 5, 8 and 12, which have been tried.
    CHECK((choice.IsCleard() && !choice.CanStart()));

    // Replaces position 1 in the same line and keeps the choices of the later lines, which makes
    // 6, 8 and 12, a new combination.
    choice.Choose(2);
    CHECK((choice.CanStart() && !choice.IsChosen(1)));
    CHECK(choice.Links() == std::array<std::string, 2>{"23", "35"});
    CHECK(choice.HintIds() == std::vector{6, 8, 12});
}

TEST_CASE("a month of the album has at most four cards, and the events that have begun in it")
{
    std::string cards;
    for (int id = 1; id <= 5; ++id)
        cards += fmt::format(
            R"({}{{"id": {}, "memberId": 1, "releaseAt": "2020-01-01 00:00:00", "collectionYear": 2030, "collectionMonth": 6}})",
            id == 1 ? "[" : ",", id);
    const MasterTables tables(
        {{"/card", cards + "]"},
         {"/events", R"([{"id": 1, "startAt": "2030-06-01 00:00:00"}, {"id": 2, "startAt": "2030-06-15 12:00:00"},
                                               {"id": 3, "startAt": "2029-06-01 00:00:00"}])"}});
    const Player player({});
    // Five cards fit the month and four come back, as zeros, since this player owns none.
    CHECK(AlbumContents::ImageIdsOfMonth(1, 2030, 6) == std::vector{0, 0, 0, 0});
    CHECK(AlbumContents::ImageIdsOfMonth(1, 2030, 5).empty());
    // Event 2 starts at the very moment the clock shows and does not count as begun yet; event 3
    // belongs to another year.
    CHECK(AlbumContents::EventIdsOfMonth(2030, 6) == std::vector{1});
}
