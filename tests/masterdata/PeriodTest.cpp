/*
 * Checks what counts as current at a given second: goods on sale, released cards and voices,
 * active terms, event days and halves, a player's age and the line a member says. Each case puts
 * in its own tables with MasterTables, stops the clock with GameTime and asks the rules or the
 * accessors from Master. Most try the last second of a period and the one after it. The clock is a
 * single global source, so a GameTime must still be alive while the question is answered.
 */
#include "api/userdata/UserStoryMember.h"
#include "core/util/GameClock.h"
#include "masterdata/Master.h"
#include "masterdata/tables/BattleMaterialTerm.h"
#include "masterdata/tables/Birthday.h"
#include "masterdata/tables/Card.h"
#include "masterdata/tables/EventKrsMovieMember.h"
#include "masterdata/tables/EventKrsSchedule.h"
#include "masterdata/tables/MypageCharacter.h"
#include "masterdata/tables/ShopItem.h"
#include "masterdata/tables/Voice.h"
#include "rules/MypageLines.h"
#include "tests/MasterTables.h"

#include <doctest/doctest.h>

namespace
{
// Stops the game clock at one moment for as long as it lives. The end resets the source to null
// and not to the one before, so two must not overlap.
struct GameTime
{
    explicit GameTime(const char* now)
    {
        // value() throws on a text that cannot be parsed, so a mistyped time fails the test
        // instead of running with another one.
        GameClock::source = [time = DateTime::Parse(now).value()] { return time; };
    }
    ~GameTime() { GameClock::source = nullptr; }
};

template<class Row>
std::vector<int> Ids(const std::vector<const Row*>& rows)
{
    std::vector<int> ids;
    for (const Row* row : rows)
        ids.push_back(row->id);
    return ids;
}
} // namespace

TEST_CASE("something is on sale from its first to its last second, but not when a date cannot be read")
{
    // A missing date leaves that side open, and both limits belong to the period: row 4 is still
    // on sale at 00:00:00 and gone a second later. Rows 5 to 7 each have one unreadable date and
    // never appear, even if the other date would fit. Row 8 has no time and starts at midnight;
    // row 9 shows that slashes and single digits are read as well.
    const MasterTables tables({{"/shop/item", R"([
        {"id": 1},
        {"id": 2, "startAt": "2024-05-02 00:00:00"},
        {"id": 3, "endAt": "2024-05-02 00:00:00"},
        {"id": 4, "startAt": "2024-05-01 00:00:00", "endAt": "2024-05-02 00:00:00"},
        {"id": 5, "startAt": "soon"},
        {"id": 6, "startAt": "soon", "endAt": "2024-05-02 00:00:00"},
        {"id": 7, "startAt": "2024-05-01 00:00:00", "endAt": "later"},
        {"id": 8, "startAt": "2024-05-02"},
        {"id": 9, "endAt": "2024/5/1 23:59:59"}])"}});
    const auto onSale = [](const char* now)
    {
        const GameTime clock(now);
        return Ids(Master<ShopItemMasterAccessor>().GetAvailableItems());
    };
    CHECK(onSale("2024-05-01 23:59:59") == std::vector{1, 3, 4, 9});
    CHECK(onSale("2024-05-02 00:00:00") == std::vector{1, 2, 3, 4, 8});
    CHECK(onSale("2024-05-02 00:00:01") == std::vector{1, 2, 8});
}

TEST_CASE("a member has the cards and voices that are out, and those whose date cannot be read")
{
    constexpr const char* rows = R"([
        {"id": 1, "memberId": 101, "releaseAt": "2024-05-01 12:00:00"},
        {"id": 2, "memberId": 101, "releaseAt": "2024-05-01 12:00:01"},
        {"id": 3, "memberId": 101, "releaseAt": "soon"},
        {"id": 4, "memberId": 102, "releaseAt": "2024-05-01 12:00:00"}])";
    const MasterTables tables({{"/card", rows}, {"/voice", rows}});
    const GameTime clock("2024-05-01 12:00:00");
    // The release second itself counts, so row 1 is out and row 2 is not. Row 3 is listed although
    // its date is unreadable, the opposite of the shop's rule.
    CHECK(Ids(Master<CardMasterAccessor>().GetCardListByMemberId(101)) == std::vector{1, 3});
    CHECK(Ids(Master<VoiceMasterAccessor>().GetVoicesByMemberId(101)) == std::vector{1, 3});
    // Of the ids asked for, 4 belongs to another member and 2 is not out yet, which leaves 3.
    CHECK(Master<VoiceMasterAccessor>().GetHasVoicesByMemberId(101, {4, 3, 2}) == std::vector{3});
}

TEST_CASE("of the material terms that are active the one with the highest priority counts")
{
    const MasterTables tables({{"/battle/material/term", R"([
        {"id": 1, "startAt": "2024-01-01 00:00:00", "endAt": "2024-12-31 00:00:00", "priority": 5},
        {"id": 2, "startAt": "2024-05-01 00:00:00", "endAt": "2024-05-31 00:00:00", "priority": 10},
        {"id": 3, "startAt": "2024-05-01 00:00:00", "endAt": "2024-05-31 00:00:00", "priority": 10}])"}});
    auto& terms = Master<BattleMaterialTermMasterAccessor>();
    // The temporary clock lasts to the end of the whole expression, and the comma operator sets it
    // before the term is looked up. Rows 2 and 3 share priority 10, and the earlier one wins.
    CHECK((GameTime("2024-05-31 00:00:00"), terms.GetActiveTerm()->id) == 2);
    CHECK((GameTime("2024-05-31 00:00:01"), terms.GetActiveTerm()->id) == 1);
    CHECK((GameTime("2025-05-31 00:00:01"), terms.GetActiveTerm()) == nullptr);
}

TEST_CASE("the day and the half of a boyfriend ranking event")
{
    const MasterTables tables({
        {"/events",
         R"([{"id": 5, "startAt": "2024-05-01 00:00:00", "firstHalfBattleGraceAt": "2024-05-01 12:00:00"}])"},
        {"/event/krs/5/schedule", R"([
            {"id": 1, "startAt": "2024-05-01 00:00:00", "endAt": "2024-05-01 23:59:59"},
            {"id": 2, "startAt": "2024-05-02 00:00:00", "endAt": "2024-05-02 23:59:59"}])"},
        {"/event/krs/5/movie/member", R"([
            {"id": 1, "memberId": 101, "termCategory": 1},
            {"id": 2, "memberId": 102, "termCategory": 1},
            {"id": 3, "memberId": 102, "termCategory": 2}])"},
    });
    auto& days = Master<EventKrsScheduleMasterAccessor>();
    CHECK((GameTime("2024-05-01 23:59:59"), days.GetCurrentScheule(5).id) == 1);
    CHECK((GameTime("2024-05-02 00:00:00"), days.GetCurrentScheule(5).id) == 2);
    // Outside all days there is still a row to read, with id 0, whereas the other lookups here
    // give null.
    CHECK((GameTime("2024-05-03 00:00:00"), days.GetCurrentScheule(5).id) == 0);

    auto& movies = Master<EventKrsMovieMemberMasterAccessor>();
    // The second named by firstHalfBattleGraceAt still belongs to the first half. One later
    // termCategory 2 applies, for which member 101 has no movie.
    CHECK((GameTime("2024-05-01 12:00:00"), movies.GetTargetMovie(5, 102)->id) == 2);
    CHECK((GameTime("2024-05-01 12:00:01"), movies.GetTargetMovie(5, 102)->id) == 3);
    CHECK((GameTime("2024-05-01 12:00:01"), movies.GetTargetMovie(5, 101)) == nullptr);
}

TEST_CASE("a player's age rises on the last day of the birth month, and with it the purchase limit")
{
    const MasterTables tables({
        {"/constant", R"([{"id": 13, "name": "USER_AGE_GROUP_1", "value": "16"},
                          {"id": 14, "name": "USER_AGE_GROUP_2", "value": "20"}])"},
        {"/birthday", R"([{"id": 1, "limit": 5000}, {"id": 2, "limit": 20000}, {"id": 3, "limit": 0}])"},
    });
    const auto age = [](const char* now, int year, int month)
    {
        const GameTime clock(now);
        return BirthdayMasterAccessor::GetAge(year, month);
    };
    CHECK(age("2024-06-15 00:00:00", 2000, 5) == 24);
    CHECK(age("2024-06-15 00:00:00", 2000, 7) == 23);
    // Only year and month of birth are known, so the age changes on June 30 and not on the 29th.
    CHECK(age("2024-06-29 23:59:59", 2000, 6) == 23);
    CHECK(age("2024-06-30 00:00:00", 2000, 6) == 24);
    // A birth month that is still to come gives 0, not a negative age.
    CHECK(age("2024-06-15 00:00:00", 2025, 1) == 0);
    CHECK(age("2023-02-28 00:00:00", 2000, 2) == 22); // born in a leap year: the 29th
    CHECK(age("2023-12-31 00:00:00", 2000, 12) == 23);
    CHECK_THROWS(age("2024-06-15 00:00:00", 2000, 13));

    auto& birthday = Master<BirthdayMasterAccessor>();
    // The constants are the first ages of the next group: 15 falls under row 1, 16 under row 2 and
    // 20 under row 3.
    CHECK(birthday.GetLimitMound(15) == 5000);
    CHECK(birthday.GetLimitMound(16) == 20000);
    CHECK(birthday.GetLimitMound(20) == 0);
}

TEST_CASE("a member's line on my page fits the term, the time of day and the latest story")
{
    const MasterTables tables({
        {"/mypage/term", R"([
            {"id": 1, "termId": 1, "startAt": "2024-01-01 00:00:00", "endAt": "2024-12-31 00:00:00"},
            {"id": 2, "termId": 2, "startAt": "2024-05-01 00:00:00", "endAt": "2024-05-31 00:00:00"}])"},
        {"/mypage/time", R"([{"id": 1, "at": "06:00:00"}, {"id": 2, "at": "18:00:00"}])"},
        {"/love/story/101", R"([{"id": 11, "serialNumber": 2}, {"id": 12, "serialNumber": 1}])"},
        {"/mypage/character", R"([
            {"id": 1, "memberId": 101, "termId": 1, "timeId": 1},
            {"id": 2, "memberId": 101, "termId": 1, "timeId": 1, "storyId": 11},
            {"id": 3, "memberId": 101, "termId": 1, "timeId": 2},
            {"id": 4, "memberId": 101, "termId": 2, "timeId": 1},
            {"id": 5, "memberId": 102, "termId": 0, "timeId": 1}])"},
    });
    const auto line = [&](const char* now, int member)
    {
        const GameTime clock(now);
        const DTOMypageCharacter* found = MypageLines::FindMypageTargetMember(member);
        return found ? found->id : 0;
    };
    CHECK(line("2024-03-01 12:00:00", 101) == 1);
    CHECK(line("2024-03-01 23:00:00", 101) == 3);
    // Before the first time of the day, 06:00, the last one of the evening before still holds, so
    // 05:00 gets the same line as 23:00.
    CHECK(line("2024-03-01 05:00:00", 101) == 3);
    // Both terms are active in May, and the line of term 2 is taken.
    CHECK(line("2024-05-02 12:00:00", 101) == 4);
    // The only line of member 102 has termId 0, which counts only when no term is active: not in
    // March 2024, but in 2025.
    CHECK(line("2024-03-01 12:00:00", 102) == 0);
    CHECK(line("2025-03-01 12:00:00", 102) == 5);

    UserStoryMemberModel stories;
    stories.memberId = 101;
    // The latest story is the one with the highest serialNumber, not the last in this list: 11 has
    // 2 and 12 has 1, so row 2 takes over from row 1.
    stories.readStoryIds = {11, 99, 12}; // the tables know no 99
    Store<UserStoryMember>().Update(MakeRow(stories));
    CHECK(line("2024-03-01 12:00:00", 101) == 2);
    // There is no line for story 11 at this time of day, so the one without a story is used.
    CHECK(line("2024-03-01 23:00:00", 101) == 3);
    // The store is shared, and the stories put in above would otherwise still be there for later
    // tests.
    ServerData::Reset();
}

TEST_CASE("the members take turns on my page")
{
    const MasterTables tables({
        {"/mypage/term", "[]"},
        {"/mypage/time", R"([{"id": 1, "at": "00:00:00"}, {"id": 2, "at": "23:59:59"}])"},
        {"/mypage/character", R"([
            {"id": 1, "memberId": 101, "timeId": 1}, {"id": 2, "memberId": 102, "timeId": 1},
            {"id": 3, "memberId": 103, "timeId": 1}])"},
    });
    const GameTime clock("2024-05-01 12:00:00");
    MypageLines lines;
    CHECK(lines.GetTarget() == nullptr);
    // Any of the three may come first; the loop below works from whichever it was.
    const int first = lines.FindMypageTargetMember({101, 102, 103})->id;
    // Each GetTarget moves on by one and wraps around: if the first was 2, the turns give 3, 1 and
    // 2.
    for (int turn = 1; turn <= 3; turn++)
        CHECK(lines.GetTarget()->id == (first - 1 + turn) % 3 + 1);
}
