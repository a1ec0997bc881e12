/*
 * Compares dates given as texts or as DateTime values. The text overloads read their texts through
 * StringToDateTime and pass the results to the DateTime ones, so an unreadable text takes part as
 * year 1 instead of stopping the caller.
 */
#include "core/corelib/DateTimeUtil.h"

#include "engine/base/Log.h"

DateTime DateTimeUtil::StringToDateTime(std::string_view value, std::string_view format)
{
    const std::optional<DateTime> date = DateTime::Parse(value, format);
    // An empty text becomes the zero date without a warning.
    if (!date && !value.empty())
        LogWarning("\"{}\" is no date of the form {}", value, format);
    return date.value_or(DateTime());
}

bool DateTimeUtil::CompareDatetime(std::string_view dateTime, DateTime compareTo, int offset, std::string_view format)
{
    return TimeDiffForSecond(StringToDateTime(dateTime, format), compareTo) >= offset;
}

bool DateTimeUtil::CompareDatetime(DateTime dateTime, DateTime compareTo, int offset)
{
    return TimeDiffForSecond(compareTo, dateTime) >= offset;
}

std::int64_t DateTimeUtil::TimeDiffForSecond(std::string_view startTime, std::string_view endTime,
                                             std::string_view format)
{
    return TimeDiffForSecond(StringToDateTime(startTime, format), StringToDateTime(endTime, format));
}

std::int64_t DateTimeUtil::TimeDiffForSecond(DateTime startTime, DateTime endTime)
{
    // The count needs 64 bits, as the span from the zero date to today is over 60 billion seconds.
    // A gap of -0.9 seconds counts as 0, so it still meets an offset of 0.
    return std::chrono::duration_cast<std::chrono::seconds>(endTime - startTime).count();
}

bool DateTimeUtil::IsBetween(std::string_view startTime, std::string_view endTime, DateTime dateTime,
                             std::string_view format)
{
    // An unreadable start leaves the period open towards the past, and an unreadable end makes it
    // long over.
    return IsBetween(StringToDateTime(startTime, format), StringToDateTime(endTime, format), dateTime);
}

bool DateTimeUtil::IsBetween(DateTime startTime, DateTime endTime, DateTime dateTime)
{
    return startTime <= dateTime && dateTime <= endTime;
}

bool DateTimeUtil::IsSameDay(DateTime dateTime1, DateTime dateTime2, int resetHour)
{
    // With reset hour 5, the 2nd at 03:00 shifts to the 1st at 22:00, so its game day starts on
    // the 1st at 05:00 and ends just before the 2nd at 05:00.
    const DateTime start = dateTime1.AddHours(-resetHour).Date().AddHours(resetHour);
    return start <= dateTime2 && dateTime2 < start.AddDays(1);
}
