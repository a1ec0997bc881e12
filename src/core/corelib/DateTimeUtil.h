#pragma once

#include "core/corelib/DateTime.h"

/// Dates given as texts. One that cannot be read counts as the zero date, and the log names it.
struct DateTimeUtil
{
    static DateTime StringToDateTime(std::string_view value, std::string_view format = DateTime::Standard);

    /// Whether `compareTo` lies at least `offset` seconds after the date of the text.
    static bool CompareDatetime(std::string_view dateTime, DateTime compareTo, int offset,
                                std::string_view format = DateTime::Standard);
    /// The other way round: whether `dateTime` lies at least `offset` seconds after `compareTo`.
    static bool CompareDatetime(DateTime dateTime, DateTime compareTo, int offset);

    /// Whole seconds from start to end, the fraction dropped towards zero.
    static std::int64_t TimeDiffForSecond(std::string_view startTime, std::string_view endTime,
                                          std::string_view format = DateTime::Standard);
    static std::int64_t TimeDiffForSecond(DateTime startTime, DateTime endTime);

    /// Both ends belong to the period.
    static bool IsBetween(std::string_view startTime, std::string_view endTime, DateTime dateTime,
                          std::string_view format = DateTime::Standard);
    static bool IsBetween(DateTime startTime, DateTime endTime, DateTime dateTime);

    static int SeccondToHour(std::int64_t second) { return static_cast<int>(second / 3600); }
    static int SeccondToMin(std::int64_t second) { return static_cast<int>(second / 60); }
    static int SeccondToDay(std::int64_t second) { return static_cast<int>(second / 86400); }

    /// Whether the second date lies in the first one's game day, which runs from the reset hour to the next one.
    static bool IsSameDay(DateTime dateTime1, DateTime dateTime2, int resetHour);
};
