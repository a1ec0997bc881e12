/*
 * Checks the reading and writing of dates by pattern, game days that begin at a reset hour, and
 * periods given as texts. Parsing is strict: the whole text has to fit the pattern and name a real
 * date, or there is no result.
 */
#include "core/corelib/DateTime.h"

#include "core/corelib/DateTimeUtil.h"

#include <doctest/doctest.h>

TEST_CASE("a date is read and written by its pattern")
{
    struct Case
    {
        const char* text;
        const char* pattern;
        std::optional<DateTime> expected;
    };
    // HH wants two digits, so 9:05 is refused, while M and d take a single one. Also refused are
    // 29 February in a common year, hour 24, a space at the end and a missing time.
    const Case cases[] = {
        {"2024-02-29 23:59:58", DateTime::Standard, DateTime(2024, 2, 29, 23, 59, 58)},
        {"2024/1/5 9:05", "yyyy/M/d HH:mm", {}},
        {"2024/1/5 09:05", "yyyy/M/d HH:mm", DateTime(2024, 1, 5, 9, 5)},
        {"2024年01月05日", "yyyy年MM月dd日", DateTime(2024, 1, 5)},
        {"2023-02-29 00:00:00", DateTime::Standard, {}},
        {"2024-01-01 24:00:00", DateTime::Standard, {}},
        {"2024-1-01 00:00:00", DateTime::Standard, {}},
        {"2024-01-01 00:00:00 ", DateTime::Standard, {}},
        {"2024-01-01", DateTime::Standard, {}},
        {"", DateTime::Standard, {}},
    };
    for (const Case& one : cases)
    {
        CAPTURE(one.text);
        const auto date = DateTime::Parse(one.text, one.pattern);
        CHECK(date == one.expected);
        // What was read must be written back as the same text.
        if (date)
            CHECK(date->Format(one.pattern) == one.text);
    }
    CHECK(DateTime().Format() == "0001-01-01 00:00:00");
    // A Thursday, counted from Sunday as 0.
    CHECK(DateTime(2024, 2, 29).DayOfWeek() == 4);
    CHECK(DateTime(2024, 2, 28, 23).AddHours(2) == DateTime(2024, 2, 29, 1));
}

TEST_CASE("a game day runs from reset hour to reset hour")
{
    const DateTime firstEvening(2024, 3, 1, 20);
    // With a reset at 4, the evening of 1 March and 03:59:59 on the next day belong together, and
    // 04:00:00 starts a new day. The order of the two dates does not matter.
    CHECK(DateTimeUtil::IsSameDay(firstEvening, DateTime(2024, 3, 2, 3, 59, 59), 4));
    CHECK_FALSE(DateTimeUtil::IsSameDay(firstEvening, DateTime(2024, 3, 2, 4), 4));
    CHECK(DateTimeUtil::IsSameDay(DateTime(2024, 3, 2, 3, 59, 59), firstEvening, 4));
    // The default date lies at hour 0 of the year 1, before its own reset hour, and must still get
    // an answer.
    CHECK_FALSE(DateTimeUtil::IsSameDay(DateTime(), firstEvening, 4));
}

TEST_CASE("periods given as texts")
{
    const DateTime now(2024, 3, 1, 12);
    // Both ends belong to the period, and an end that is no date makes the answer false.
    CHECK(DateTimeUtil::IsBetween("2024-03-01 12:00:00", "2024-03-02 00:00:00", now));
    CHECK(DateTimeUtil::IsBetween("2024-02-01 12:00:00", "2024-03-01 12:00:00", now));
    CHECK_FALSE(DateTimeUtil::IsBetween("2024-02-01 12:00:00", "soon", now));
    CHECK(DateTimeUtil::CompareDatetime("2024-03-01 12:00:00", now, 0));
    CHECK_FALSE(DateTimeUtil::CompareDatetime("2024-03-01 12:00:00", now, 1));
    // 86399 seconds are one short of a day and must not be rounded up to 1.
    CHECK(DateTimeUtil::SeccondToDay(DateTimeUtil::TimeDiffForSecond(now, now.AddSeconds(-86399))) == 0);
}
