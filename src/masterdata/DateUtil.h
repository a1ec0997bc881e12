#pragma once

#include "core/corelib/DateTime.h"

enum class DateSwitchHourType : int;

/// Periods, resets and remaining times by the game's clock.
struct DateUtil
{
    /// Reads "yyyy-MM-dd HH:mm:ss", where a text that cannot be read gives the zero date, or the universal time
    /// "yyyy-MM-ddTHH:mm:ssZ", which becomes the game's time; that form throws a ParseFailedException.
    static DateTime StringToDateTime(std::string_view dateTimeString);

    /// "日" to "土"
    static std::string_view GetStrWeek(DateTime date);

    /// Less than 24 hours before or after now, whatever the calendar says.
    static bool IsSameDay(std::string_view time);

    /// Whether a stored time lies in the present game day; false for an empty text.
    static bool IsInGameDay(std::string_view time);

    /// Whole days, and years of 365 days, that have passed since the time.
    static int CheckDayDiff(DateTime recieveTime);
    static int CheckYearDiff(DateTime recieveTime);

    /// By the whole days that are left until the time: more than the limit, at most the limit, and from 1 to the limit.
    static bool IsTimeUnLimited(DateTime time, int limitDay);
    static bool IsLimit(DateTime time, int limitDay);
    static bool IsPeriord(DateTime time, int limitDay);

    /// "残り3日", "残り5時間", ...: the greatest unit alone. Beyond the limit of days it is `unlimitStr`.
    static std::string RemainingTimeStr(DateTime time, std::string_view remainingStr, std::string_view unlimitStr,
                                        int limitDay);
    static std::string SecondToTimeStr(std::int64_t second, std::string_view remainingStr, std::string_view unlimitStr,
                                       int limitDay);

    /// The next time at which a game day begins, now included.
    static DateTime GetNextResetTime(DateSwitchHourType switchHourType);
    static DateTime GetBeginningOfDay(DateSwitchHourType switchHourType);
    static DateTime GetNextWeeklyResetTime(DateSwitchHourType switchHourType);

    /// From a birthday "yyyy-MM-dd"; 0 when it cannot be read.
    static int GetAge(std::string_view birthday);

    /// A daily window between two times of day, "22:00:00" to "02:00:00" with the format "HH:mm:ss". It may go past
    /// midnight.
    static bool IsBetweenTime(std::string_view startTime, std::string_view endTime, DateTime now,
                              std::string_view format);

    /// Both ends belong to the period.
    static bool IsBetweenTime(DateTime startTime, DateTime endTime, DateTime now);
    static bool IsBetween(std::string_view startTime, std::string_view endTime, DateTime dateTime);

    /// Both dates joined by "〜"; empty when the term is hidden.
    static std::string GetTermStringFormat(std::string_view startTime, std::string_view endTime,
                                           std::string_view format, bool isTermHidden);
};
