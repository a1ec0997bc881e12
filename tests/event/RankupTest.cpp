/*
 * Checks how the ranking, reward, mission and shop pages of an event are worked out from master
 * tables and the player's own rows. One fixture serves them all: it lays out the tables of three
 * events by path, empties the player's store and stops the clock at a known moment. A case then
 * stores the rows it needs, asks the code under test and compares positions, marks or texts. The
 * store and the clock source are global, so a case sees only what the fixture and its own lines
 * have put there, and later lines in a case build on earlier ones.
 */
#include "api/userdata/EventKrsUserEmotion.h"
#include "api/userdata/EventMesUserChallenge.h"
#include "api/userdata/EventRankingMyself.h"
#include "api/userdata/EventSmrUserBattleLane.h"
#include "api/userdata/EventSmrUserMemoryrank.h"
#include "api/userdata/EventSmrUserPoint.h"
#include "api/userdata/EventUserStory.h"
#include "core/util/GameClock.h"
#include "event/common/EventChallengePageData.h"
#include "event/ranking/RankupQuery.h"
#include "event/ranking/RewardTables.h"
#include "masterdata/tables/Message.h"
#include "shop/unit/ShopLine.h"
#include "tests/MasterTables.h"

#include <fmt/ranges.h>

namespace
{

// The events' ids are those of the /events table and, like the member's, stand inside the table
// paths below, so a changed number needs changed paths.
constexpr int krs = 1, mes = 2, smr = 3, member = 101;

struct ThreeEvents
{
    // The bands join without a gap, so the first ranks below them are 4, 7 and 1001, which the
    // filter's labels and the positions are checked against.
    static constexpr const char* bands =
        R"([{"id": 1, "rankFrom": 1, "rankTo": 3}, {"id": 2, "rankFrom": 4, "rankTo": 6}, {"id": 3, "rankFrom": 7, "rankTo": 1000}])";
    // At noon of the first day terms 7 and 5 both run, at noon of the second none does. The ids
    // are out of order on purpose of the checks: pages are told apart by their place here, not by
    // id.
    static constexpr const char* terms =
        R"([{"id": 7, "startAt": "2030-05-01 00:00:00", "endAt": "2030-05-02 00:00:00"},
        {"id": 5, "startAt": "2030-05-01 12:00:00", "endAt": "2030-05-02 00:00:00"},
        {"id": 9, "startAt": "2030-05-03 00:00:00", "endAt": "2030-05-04 00:00:00"}])";
    // With 20 points, term 5 has one row passed, one met exactly and one missed by a single point.
    static constexpr const char* thresholds =
        R"([{"id": 1, "termId": 5, "eventPoint": 10}, {"id": 2, "termId": 5, "eventPoint": 20},
        {"id": 3, "termId": 5, "eventPoint": 21}, {"id": 4, "termId": 9, "eventPoint": 20}])";

    // The ids come from Msg, so the JSON is put together at run time. Doubled braces are fmt's
    // escape: "#{{0}}" comes out as "#{0}", which is left for the rank to be filled in.
    const std::string messages = fmt::format(
        R"([{{"id": {}, "message": "top"}}, {{"id": {}, "message": "#{{0}}"}}, {{"id": {}, "message": "{{0}}"}},
            {{"id": {}}}, {{"id": {}}}, {{"id": {}}}, {{"id": {}}}, {{"id": {}}}])",
        +Msg::EVENT_RANKING_TOP, +Msg::EVENT_RANKING_RANK, +Msg::EVENT_MES_ALL_ENDINGS_OF, +Msg::EVENT_MES_ENDING_COUNT,
        +Msg::EVENT_SMR_MEMORY_RANK, +Msg::EVENT_LANE_CLEAR, +Msg::EVENT_KRS_POINT, +Msg::COMMON_LABEL_POINT);
    // Must stay below messages, since members are initialised in the order of their declaration
    // and this one reads it.
    const MasterTables tables{
        {"/message", messages},
        {"/events", R"([{"id": 1, "type": "krs"}, {"id": 2, "type": "mes"}, {"id": 3, "type": "smr"}])"},
        {"/reward/type", "[]"},
        {"/item", R"([{"id": 1, "name": "Tea"}, {"id": 2, "name": "Ink"}])"},
        {"/member", R"([{"id": 1, "name": "Sora"}, {"id": 2, "name": "Umi"}])"},
        {"/event/krs/1/reward/ranking/total/101", bands},
        {"/event/krs/1/reward/ranking/firsthalf/101", bands},
        {"/event/krs/1/reward/point/101", R"([{"id": 1, "eventPoint": 10, "rewards": "4-1-1"},
            {"id": 2, "eventPoint": 20, "rewards": "4-1-1", "isRepeatable": 1}, {"id": 3, "eventPoint": 21, "rewards": "4-1-1"}])"},
        {"/event/krs/1/schedule", R"([{"id": 4, "startAt": "2030-05-01 00:00:00", "endAt": "2030-05-01 23:59:59"}])"},
        {"/event/krs/1/emotion", R"([{"id": 3, "name": "Wit"}])"},
        {"/event/krs/1/reward/emotion/3/101", R"([{"id": 1, "scheduleId": 3, "emotionPoint": 5, "rewards": "4-1-1"},
            {"id": 2, "scheduleId": 4, "emotionPoint": 5, "rewards": "4-1-1"}, {"id": 3, "scheduleId": 4, "emotionPoint": 6, "rewards": "4-1-1"}])"},
        {"/event/mes/2/reward/ranking", bands},
        {"/event/mes/2/reward/end/total", R"([{"id": 12, "number": 2}, {"id": 11, "number": 3}])"},
        {"/event/mes/2/reward/end/lane/total", R"([{"id": 1, "laneId": 1}, {"id": 2, "laneId": 2}])"},
        {"/event/mes/2/lane", R"([{"id": 1, "memberIds": "1"}, {"id": 2, "memberIds": "1|2"}])"},
        {"/event/mes/2/story/episode", R"([{"id": 1, "laneId": 1}, {"id": 2, "laneId": 1, "endCategoryId": 1},
            {"id": 3, "laneId": 1, "endCategoryId": 2}, {"id": 4, "laneId": 2, "endCategoryId": 1}])"},
        {"/event/mes/2/reward/limited/term", terms},
        {"/event/mes/2/reward/limited/point", thresholds},
        {"/event/smr/3/reward/limited/term", terms},
        {"/event/smr/3/reward/limited/point", thresholds},
        {"/event/memoryrankprize", R"([{"id": 1}, {"id": 2}, {"id": 3, "name": "Bonus"}])"},
        {"/event/smr/3/memoryrank",
         R"([{"id": 11, "prizeType": 0}, {"id": 12, "prizeType": 2, "lotReward": "4-1-5-10&4-2-1-90|4-1-1-100"},
            {"id": 13, "prizeType": 3, "bonusPoint": 5}, {"id": 14, "prizeType": 1, "reward": "4-1-3000", "isRepeatable": 1}])"},
        {"/event/smr/3/quest/stage", R"([{"id": 1, "laneId": 1, "level": 1}, {"id": 2, "laneId": 1, "level": 2},
            {"id": 3, "laneId": 2, "level": 1}])"},
        {"/event/smr/3/reward/laneclear", R"([{"id": 1, "laneNumber": 1}, {"id": 2, "laneNumber": 2}])"},
        {"/event/shop/item/3", R"([{"id": 1, "sort": 2, "rewards": "4-1-5"}, {"id": 2, "sort": 1, "rewards": "4-2-1",
            "endAt": "2030-05-01 12:00:00"}, {"id": 3, "rewards": "4-2-1", "endAt": "2030-05-01 11:59:59"}])"},
    };

    ThreeEvents()
    {
        // Rows that an earlier case has stored would otherwise count here too. Noon is the very
        // second at which term 5 starts and a shop line ends, so both edges are tested.
        ServerData::Reset();
        SetNow("2030-05-01 12:00:00");
    }
    ~ThreeEvents() { GameClock::source = nullptr; }

    // The clock's source keeps the bare pointer and parses it anew at each call, so the text must
    // outlive the source. String literals do.
    static void SetNow(const char* now)
    {
        GameClock::source = [now] { return DateTime::Parse(now).value(); };
    }
};

/// "xo": the first row is reached, the second is not.
std::string Marks(const auto& table)
{
    std::string marks;
    for (const auto& row : table.rows)
        marks += row.hasGot ? 'x' : 'o';
    return marks;
}

} // namespace

TEST_CASE_FIXTURE(ThreeEvents, "a ranking opens on the player, on the first rank below a band, or at its top")
{
    Rows<EventRankingUserModel> users;
    // The size is read before the row is added, so ids run from "0" to "7" in this order. Sorted
    // by rank and without the 0, the ids are 2, 3, 4, 5, 6, 7, 0.
    for (const int rank : {8, 0, 1, 2, 2, 4, 5, 6})
        users.push_back(MakeRow(EventRankingUserModel{.userId = std::to_string(users.size()), .ranking = rank}));
    const auto ranked = RankupQuery::Ranked(users);
    REQUIRE(ranked.size() == 7);

    using enum KrsRankupType;
    // Positions are indices into the sorted list. Band 2 of the mes event looks for rank 7; nobody
    // has it, so the next one, rank 8 at index 6, is taken. The member's ranking accepts no
    // substitute and falls back to 0, as does a border beyond the last rank.
    const struct
    {
        const char* name;
        RankupQuery query;
        const char* ownId;
        int position;
    } cases[] = {
        {"the later of two equals", {mes}, "4", 2},
        {"a player without a rank", {mes}, "1", 0},
        {"the top band", {.eventId = mes, .band = 1}, "4", 0},
        {"a border whose next rank is left out", {.eventId = mes, .band = 2}, "4", 6},
        {"a border beyond all", {.eventId = mes, .band = 3}, "4", 0},
        {"a member's top band", {krs, member, BoyFriendRankup, 1}, "4", 0},
        {"a member's border needs the very rank", {krs, member, BoyFriendRankup, 2}, "4", 0},
        {"the first half's top", {krs, member, Composite, 0}, "4", 0},
        {"the first half's first border", {krs, member, Composite, 1}, "4", 3},
    };
    for (const auto& [name, query, ownId, position] : cases)
        CHECK_MESSAGE(query.Position(ranked, ownId) == position, std::string(name));
}

TEST_CASE_FIXTURE(ThreeEvents, "the filter names bands by the rank below them, and adds a top to the first half")
{
    // Writes each choice as band and label. A negative band stands for the player's own place and
    // has no label here.
    const auto offered = [](const RankupQuery& query)
    {
        std::string text;
        for (const auto& choice : query.Choices())
            text += choice.band < 0 ? "own" : fmt::format(" {}:{}", choice.band, choice.label);
        return text;
    };
    CHECK(offered({mes}) == "own 1:top 2:#7 3:#1,001");
    CHECK(offered({krs, member, KrsRankupType::Composite}) == "own 0:top 1:#4 2:#7 3:#1,001");
    CHECK(offered({krs, 0}) == "own");
}

TEST_CASE_FIXTURE(ThreeEvents, "endings are marked by each row's own number, and a lane once all of its are read")
{
    CHECK(Marks(RewardTables::EndingCounts(mes)) == "oo");
    // Episodes 2 and 4 are endings and episode 1 is not, so two endings are read: enough for the
    // row with number 2, not for 3. Lane 1 still lacks episode 3, while lane 2 has its single
    // ending.
    EventUserStoryModel stories{.readStoryIds = {1, 2, 4}};
    stories.eventId = mes;
    Store<EventUserStory>().Update(MakeRow(stories));
    CHECK(Marks(RewardTables::EndingCounts(mes)) == "xo");
    CHECK(RewardTables::EndingCounts(mes).position == 1);
    CHECK(Marks(RewardTables::LaneEndings(mes)) == "ox");
    CHECK(RewardTables::LaneEndings(mes).rows[1].info == "Sora&Umi");
}

TEST_CASE_FIXTURE(ThreeEvents,
                  "memory ranks count the rows without a prize, and a lane's reward is marked by that lane")
{
    // The row without a prize is not listed but still takes number 1, so the next is called 2
    // although its id is 12. Rank 9 passes 2 and 3; the repeatable row shows ∞ and stays unmarked.
    Store<EventSmrUserMemoryrank>().Update({.rank = 9});
    const auto ranks = RewardTables::MemoryRanks(smr);
    std::vector<std::string> lines;
    for (const auto& row : ranks.rows)
        lines.push_back(row.goal + " " + row.name);
    CHECK(fmt::format("{}", fmt::join(lines, "; ")) == "2 Teax5 or Inkx1; 3 Bonusx5; ∞ Teax3,000");
    CHECK(Marks(ranks) == "xxo");

    // Lane 1 has a second stage that is not cleared, lane 2 has only stage 3. Counting cleared
    // lanes instead would give "xo".
    EventSmrUserBattleLaneModel begun{.laneId = 1, .clearBattleIds = {1}}, cleared{.laneId = 2, .clearBattleIds = {3}};
    begun.eventId = cleared.eventId = smr;
    Store<EventSmrUserBattleLane>().Update({MakeRow(begun), MakeRow(cleared)});
    CHECK(Marks(RewardTables::LaneClears(smr)) == "ox");
}

TEST_CASE_FIXTURE(ThreeEvents, "a member's repeatable reward is never marked, and his emotions are those of the day")
{
    // 20 points reach the rows of 10 and 20, but the second is repeatable and gets no mark. The
    // position counts it all the same, hence 2.
    Store<EventRankingMyself>().Update({.firstHalfTotalRanking = 4, .totalMemberRanking = 1, .totalMemberPoint = 20});
    CHECK(Marks(RewardTables::MemberPoints(krs, member)) == "xoo");
    CHECK(RewardTables::MemberPoints(krs, member).position == 2);
    CHECK(RewardTables::TotalRanking(krs, member).position == 2);
    CHECK(RewardTables::FirstHalfRanking(krs, member).rows[2].info == "7~1000位");

    // Schedule 4 covers the first day, so the row of schedule 3 is left out and 5 points reach the
    // first of the other two. A day later no schedule runs, and the table is empty.
    Store<EventKrsUserEmotion>().Update(
        {MakeRow(EventKrsUserEmotionModel{.memberId = member, .scheduleId = 4, .emotionId = 3, .emotionPoint = 5})},
        false);
    CHECK(Marks(RewardTables::Emotions(krs, member, 3)) == "xo");
    SetNow("2030-05-02 00:00:00");
    CHECK(RewardTables::Emotions(krs, member, 3).rows.empty());
}

TEST_CASE_FIXTURE(ThreeEvents, "the missions open on the last running term, and offer what its points have reached")
{
    const auto pages = EventChallengePageData::AllOf(mes);
    CHECK(EventChallengePageData::InitialIndex(pages) == 1);
    SetNow("2030-05-02 12:00:00");
    CHECK(EventChallengePageData::InitialIndex(pages) == 0);

    // The pages were made before this row is stored and still show it, so they read the store when
    // asked. Of the three rows 10 is already received, 20 is due and 21 is out of reach.
    EventMesUserChallengeModel term{.termId = 5, .point = 20, .receivedIds = {1}};
    term.eventId = mes;
    Store<EventMesUserChallenge>().Update({MakeRow(term)});
    CHECK(pages[1].ReceivableIds() == std::vector{2});
    CHECK(pages[2].ReceivableIds().empty());

    // The third page needs 20 points. No receipt is stored for this event, yet a row that is
    // reached counts as received.
    Store<EventSmrUserPoint>().Update({.firstTermPoint = 1, .secondTermPoint = 20});
    const auto third = EventChallengePageData::AllOf(smr)[2];
    CHECK(third.GetChallengeStatus(third.points[0]) == EventChallengePageData::ChallengeStatus::ACHIEVED_AND_RECEIVED);
}

TEST_CASE_FIXTURE(ThreeEvents, "an event's shop names a line by its reward, and one without an end never ends")
{
    const auto lines = ShopLine::OnSaleInEvent(smr);
    REQUIRE(lines.size() == 2);
    CHECK(lines[0].name == "Ink");
    CHECK(lines[1].name == "Teax5");
    // The lines already fetched are asked again, so HasEnded must follow the clock and not the
    // moment of the fetch.
    SetNow("2030-05-01 12:00:01");
    CHECK(lines[0].HasEnded());
    CHECK(!lines[1].HasEnded());
}
