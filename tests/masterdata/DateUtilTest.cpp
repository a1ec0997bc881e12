/*
 * Checks how times are parsed, when days and weeks of the game turn over, and how windows,
 * remaining times and ages are worked out. Cases that depend on the present create a Noon, which
 * points GameClock at the variable now and fills in the rows for the resets. Such a case may move
 * now and ask again. The other cases hand in every moment they need.
 */
#include "masterdata/DateUtil.h"

#include "core/util/GameClock.h"
#include "core/util/ParseFailedException.h"
#include "core/util/YarboEnum.h"
#include "tests/MasterTables.h"

#include <doctest/doctest.h>

namespace
{
// The clock reads this variable at each question, so an assignment in a case takes effect at once.
DateTime now;

struct Noon
{
    // A Friday. Days begin at 5, weeks on Mondays.
    Noon()
    {
        now = DateTime(2024, 3, 1, 12);
        GameClock::source = [] { return now; };
        MasterTables({{"/constant", R"([{"id": 2, "name": "DATE_SWITCH_HOUR_0000", "value": "5"},
                                        {"id": 3, "name": "DATE_SWITCH_HOUR_0500", "value": "0"},
                                        {"id": 23, "name": "DATE_SWITCH_WEEKLY_TYPE_01", "value": "1"}])"}});
    }
    // Takes the fixed clock away again, so that it does not reach into the cases that run later.
    ~Noon() { GameClock::source = nullptr; }
};
} // namespace

TEST_CASE("times in tables and answers")
{
    CHECK(DateUtil::StringToDateTime("2024-01-31 15:00:00") == DateTime(2024, 1, 31, 15));
    // A time with a Z is UTC and is moved nine hours ahead to Japanese time, so 15:00 becomes the
    // next midnight. Without the Z it is taken as it stands. Fractions of a second are dropped.
    CHECK(DateUtil::StringToDateTime("2024-01-31T15:00:00Z") == DateTime(2024, 2, 1));
    CHECK(DateUtil::StringToDateTime("2024-01-31T15:00:00.123Z") == DateTime(2024, 2, 1));
    // Unreadable text normally gives the empty DateTime. "Tomorrow", which has the capital T of
    // the ISO form in it, throws.
    CHECK(DateUtil::StringToDateTime("next week") == DateTime());
    CHECK_THROWS_AS(DateUtil::StringToDateTime("Tomorrow"), ParseFailedException);
}

TEST_CASE("the next reset")
{
    const Noon noon;
    using enum DateSwitchHourType;
    // At noon the reset of this day at 5 is over, so the next is on Saturday. The weekly one
    // follows on Monday the 4th.
    CHECK(DateUtil::GetNextResetTime(TYPE_01) == DateTime(2024, 3, 2, 5));
    CHECK(DateUtil::GetNextWeeklyResetTime(TYPE_01) == DateTime(2024, 3, 4, 5));
    // The day of the game began at 5:00:00 and includes that second. One second earlier belongs to
    // the day before, and an empty text to no day.
    CHECK(DateUtil::IsInGameDay("2024-03-01 05:00:00"));
    CHECK_FALSE(DateUtil::IsInGameDay("2024-03-01 04:59:59"));
    CHECK_FALSE(DateUtil::IsInGameDay(""));

    now = DateTime(2024, 3, 4, 5); // a reset that is now is still ahead
    CHECK(DateUtil::GetNextResetTime(TYPE_01) == now);
    // At the very second of the reset the day still counts from the 3rd, in line with the reset
    // that is still ahead.
    CHECK(DateUtil::GetBeginningOfDay(TYPE_01) == DateTime(2024, 3, 3, 5));
    // The weekly reset treats that second the other way: on Monday at 5:00:00 it already names the
    // Monday after, and one second earlier still this one.
    CHECK(DateUtil::GetNextWeeklyResetTime(TYPE_01) == DateTime(2024, 3, 11, 5));
    now = now.AddSeconds(-1);
    CHECK(DateUtil::GetNextWeeklyResetTime(TYPE_01) == DateTime(2024, 3, 4, 5));
}

TEST_CASE("daily windows may go past midnight, periods with dates do not")
{
    struct Case
    {
        const char* start;
        const char* end;
        DateTime now;
        bool expected;
    };
    // A window whose end is before its start runs over midnight: 22 to 2 o'clock holds 23:30 and
    // 1:00, but not 3:00. The end itself belongs to the window, and an unreadable end closes it
    // altogether.
    const Case cases[] = {
        {"22:00:00", "02:00:00", DateTime(2024, 3, 1, 23, 30), true},
        {"22:00:00", "02:00:00", DateTime(2024, 3, 1, 1), true},
        {"22:00:00", "02:00:00", DateTime(2024, 3, 1, 3), false},
        {"06:00:00", "10:00:00", DateTime(2024, 3, 1, 10), true},
        {"06:00:00", "never", DateTime(2024, 3, 1, 10), false},
    };
    for (const Case& one : cases)
    {
        // Prints the moment when a check fails, as the loop would otherwise not show which row it
        // was.
        CAPTURE(one.now.Format());
        CHECK(DateUtil::IsBetweenTime(one.start, one.end, one.now, "HH:mm:ss") == one.expected);
    }
    const DateTime start(2024, 3, 1, 15);
    const DateTime end(2024, 3, 5, 12);
    // The start has a later time of day (15:00) than the end (12:00), but with dates that does not
    // make the period wrap. Both ends are sharp, and the end itself still counts.
    CHECK_FALSE(DateUtil::IsBetweenTime(start, end, start.AddSeconds(-1)));
    CHECK(DateUtil::IsBetweenTime(start, end, end));
    CHECK_FALSE(DateUtil::IsBetweenTime(start, end, end.AddHours(1)));
}

TEST_CASE("remaining times and ages")
{
    const Noon noon;
    struct Case
    {
        std::int64_t seconds;
        const char* expected;
    };
    // Only the largest unit is shown, rounded down: 90000 seconds are a day and an hour and give
    // one day, and 86399 give 23 hours. Time that has run out shows 0 seconds, and 3651 days
    // exceed the limit of 3650 and give the substitute text.
    for (const auto& [seconds, expected] : {Case{90000, "残り1日"}, Case{86399, "残り23時間"}, Case{3599, "残り59分"},
                                            Case{59, "残り59秒"}, Case{-5, "残り0秒"}, Case{3651 * 86400, "---"}})
    {
        CHECK(DateUtil::SecondToTimeStr(seconds, "残り", "---", 3650) == expected);
        // The same span, given as a moment counted from the fixed clock, has to lead to the same
        // text.
        CHECK(DateUtil::RemainingTimeStr(now.AddSeconds(seconds), "残り", "---", 3650) == expected);
    }
    // What counts is a distance below 24 hours and not the date: 13:00 of the day before is 23
    // hours away, while 12:00 is exactly 24 and no longer fits.
    CHECK(DateUtil::IsSameDay("2024-02-29 13:00:00"));
    CHECK_FALSE(DateUtil::IsSameDay("2024-02-29 12:00:00"));
    // Today is 1 March 2024, so a birthday today already counts and one tomorrow does not yet.
    // Births in the future and unreadable ones give 0.
    CHECK(DateUtil::GetAge("2000-03-01") == 24);
    CHECK(DateUtil::GetAge("2000-03-02") == 23);
    CHECK(DateUtil::GetAge("2030-01-01") == 0);
    CHECK(DateUtil::GetAge("unknown") == 0);
}
