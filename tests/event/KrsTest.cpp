/*
 * Checks the day, history, photo and duo chance rules of one event type. FourDays gives a schedule
 * with a missing day, and SetNow replaces the clock, so that KrsUtil answers for a chosen moment.
 * The photo test also fills the user stores. The gauge and duo chance tests need no tables and
 * work on the values they pass in.
 */
#include "api/userdata/EventUserCollectionInfo.h"
#include "api/userdata/EventUserItem.h"
#include "core/util/GameClock.h"
#include "event/krs/KrsUtil.h"
#include "event/krs/story/DuoChanceChoseDataManager.h"
#include "masterdata/DateUtil.h"
#include "tests/MasterTables.h"

namespace
{
/// Two days in the first half and two in the second, between which one is missing.
struct FourDays
{
    // Day 4 has no row, and day 3 ends at noon. Ids and day types are alike, so a test can name a
    // day by either.
    const MasterTables tables{{
        {"/events", R"([{"id": 9, "type": "krs", "startAt": "2026-06-01 15:00:00", "collectionNumber": "2|3",
            "secondHalfStartAt": "2026-06-03 12:00:00"}])"},
        {"/event/krs/9/schedule", R"([
            {"id": 1, "periodType": 1, "dayType": 1, "startAt": "2026-06-01 15:00:00", "endAt": "2026-06-01 23:59:59"},
            {"id": 2, "periodType": 1, "dayType": 2, "startAt": "2026-06-02 00:00:00", "endAt": "2026-06-02 23:59:59"},
            {"id": 3, "periodType": 2, "dayType": 3, "startAt": "2026-06-03 00:00:00", "endAt": "2026-06-03 12:00:00"},
            {"id": 5, "periodType": 2, "dayType": 5, "startAt": "2026-06-05 00:00:00", "endAt": "2026-06-05 23:59:59"}])"},
        {"/event/item/9", R"([{"id": 7, "type": "CollectionPhotoTicket"}])"},
        {"/event/krs/9/collectionphoto", R"([{"id": 1}, {"id": 2}, {"id": 3}, {"id": 4}])"},
    }};

    // The clock source is global. Left in place, it would hold the time for later tests too.
    ~FourDays() { GameClock::source = {}; }
    static void SetNow(const char* time)
    {
        // Keeps the pointer and reads the text whenever the clock is asked, so the text must
        // outlive the fixture's use of it. String literals do.
        GameClock::source = [time] { return DateUtil::StringToDateTime(time); };
    }
};
} // namespace

TEST_CASE("a run of dates ends where the special date's gauge fills")
{
    // 60 are missing and each item gives 30, so 2 fill the gauge. With 61 missing it takes a
    // third. A full gauge needs 0, and a gain of 0 has to be caught before the division.
    CHECK(KrsUtil::ItemCountForSpecialGuage(40, 100, 30) == 2);
    CHECK(KrsUtil::ItemCountForSpecialGuage(39, 100, 30) == 3);
    CHECK(KrsUtil::ItemCountForSpecialGuage(100, 100, 30) == 0);
    CHECK(!KrsUtil::ItemCountForSpecialGuage(40, 100, 0));
}

TEST_CASE_FIXTURE(FourDays, "a new day is told once, with the day before it")
{
    // Each result reads "day before>day of period". A day counts as told when the last time is not
    // before its start: midnight of June 2 is enough, one second earlier is not. Without a row for
    // the day before, 0 stands in its place.
    const struct
    {
        const char* name;
        const char* now;
        const char* lastTold;
        const char* told;
    } cases[] = {
        {"the first day", "2026-06-01 16:00:00", "", "0>1 of 1"},
        {"told as it began", "2026-06-02 10:00:00", "2026-06-02 00:00:00", ""},
        {"told a second before", "2026-06-02 10:00:00", "2026-06-01 23:59:59", "1>2 of 1"},
        {"a new period", "2026-06-03 10:00:00", "", "2>3 of 0"},
        {"no day", "2026-06-04 10:00:00", "", ""},
        {"the day before is missing", "2026-06-05 10:00:00", "", "0>5 of 2"},
    };
    for (const auto& one : cases)
    {
        INFO(std::string(one.name));
        SetNow(one.now);
        const auto change = KrsUtil::GetDayChange(9, one.lastTold);
        // No change is written as an empty text. Day 3 follows a day of the other period and comes
        // without a period, which shows as 0.
        CHECK((change ? fmt::format("{}>{} of {}", change->previousDay, change->day, change->period.value_or(0))
                      : "") == one.told);
    }
}

TEST_CASE_FIXTURE(FourDays, "the history opens at today, and never beyond its rows")
{
    using enum EventKrsHalf;
    CHECK(KrsUtil::GetDaysOf(9, SECOND_HALF).front()->id == 3);
    // The numbers are positions in the rows of a half and not days: on June 5 the second half
    // opens at 1, since it holds only days 3 and 5. A half without today opens at 0, as both do
    // once the event is over.
    for (const auto [now, first, second] : {std::tuple("2026-06-02 10:00:00", 1, 0),
                                            {"2026-06-03 10:00:00", 0, 0},
                                            {"2026-06-05 10:00:00", 0, 1},
                                            {"2026-06-09 10:00:00", 0, 0}})
    {
        SetNow(now);
        CHECK(KrsUtil::GetFirstShownDay(9, FIRST_HALF) == first);
        CHECK(KrsUtil::GetFirstShownDay(9, SECOND_HALF) == second);
    }
}

TEST_CASE_FIXTURE(FourDays, "no more tickets are offered than photos are left")
{
    // Ten tickets, but two of the four photos are already owned, so the badge shows 2.
    EventUserItemModel tickets{.itemId = 7, .number = 10};
    EventUserCollectionPhotoModel photos{.collectionPhotoIds = {1, 2}};
    tickets.eventId = photos.eventId = 9;
    Store<EventUserItem>().Update({MakeRow(tickets)});
    Store<EventUserCollectionInfo>().Update(MakeRow(photos));
    CHECK(KrsUtil::GetPhotoBadgeCount(9) == 2);
    CHECK(KrsUtil::CountPhotosToDraw(9) == 3);
}

TEST_CASE("a duo chance that was broken off keeps its picks, and takes new ones up to its turns")
{
    const std::vector<StoryData> script{{.id = 1, .choice = "a-1|b-2", .gotoId = "2|3"},
                                        {.id = 2},
                                        {.id = 3, .choice = "c-3|d-4", .gotoId = "4|5"},
                                        {.id = 5, .choice = "e-1", .gotoId = "6"}};
    // Room for two picks in all, restored ones included.
    DuoChanceChoseDataManager picks(2);
    // Only the answer's number is restored. The 2 is found in "b-2" on row 1, which then counts as
    // picked: its other answer is closed and "b-2" stays open.
    picks.Restore(script, {2});
    CHECK(!picks.IsNewPick(1));
    CHECK(!DuoChanceChoiceData(1, "a-1", 2, picks.GetChoiceData(1)).IsEnable);
    CHECK(DuoChanceChoiceData(1, "b-2", 3, picks.GetChoiceData(1)).IsEnable);

    CHECK(picks.IsNewPick(3));
    // This uses the second and last turn. Row 5 is then no new pick, and setting one there leaves
    // nothing behind.
    picks.SetChoiceData({3, "d-4", 5, nullptr});
    CHECK(!picks.IsNewPick(5));
    picks.SetChoiceData({5, "e-1", 6, nullptr});
    CHECK(!picks.GetChoiceData(5));
}
