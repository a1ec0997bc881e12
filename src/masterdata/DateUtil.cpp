/*
 * Answers questions about periods, game days, remaining times and ages, measured against GameClock
 * unless the caller passes a time. Texts are first turned into game time, and the comparisons then
 * work on DateTime values. The hour at which a game day begins comes from the constants by way of
 * SwitchHour, on which the reset functions build.
 */
#include "masterdata/DateUtil.h"

#include "core/corelib/DateTimeUtil.h"
#include "core/util/GameClock.h"
#include "core/util/ParseFailedException.h"
#include "core/util/YarboEnum.h"
#include "engine/base/Log.h"
#include "masterdata/Constant.h"

namespace
{
constexpr int gameHoursFromUniversalTime = 9;

int SwitchHour(DateSwitchHourType type)
{
    switch (type)
    {
    case DateSwitchHourType::TYPE_01:
        return Constant::DATE_SWITCH_HOUR_0000();
    case DateSwitchHourType::TYPE_02:
        return Constant::DATE_SWITCH_HOUR_0500();
    }
    // Any other type begins its day at midnight.
    return 0;
}

std::int64_t DaysUntil(DateTime time)
{
    // Rounds toward zero: 36 hours ahead is 1, and anything less than a day away is 0.
    return DateTimeUtil::TimeDiffForSecond(GameClock::Now(), time) / 86400;
}

DateTime UniversalToGameTime(std::string_view text)
{
    // Cutting at the point also drops a "Z" behind the fraction; the erase below is for texts
    // without one. "T20:00:00.5Z" thus becomes 20:00:00, and with the nine hours 05:00 on the next
    // day.
    std::string plain(text.substr(0, text.find('.'))); // without fractions of a second
    std::ranges::replace(plain, 'T', ' ');
    std::erase(plain, 'Z');
    const auto time = DateTime::Parse(plain);
    if (!time)
        throw ParseFailedException(fmt::format("\"{}\" is no universal time", text));
    return time->AddHours(gameHoursFromUniversalTime);
}
} // namespace

DateTime DateUtil::StringToDateTime(std::string_view dateTimeString)
{
    // The "T" between date and time tells the two forms apart.
    return dateTimeString.contains('T') ? UniversalToGameTime(dateTimeString)
                                        : DateTimeUtil::StringToDateTime(dateTimeString);
}

std::string_view DateUtil::GetStrWeek(DateTime date)
{
    static constexpr std::array<std::string_view, 7> days = {"日", "月", "火", "水", "木", "金", "土"};
    // DayOfWeek counts from 0 for Sunday, which the order of the array must follow.
    return days[date.DayOfWeek()];
}

bool DateUtil::IsSameDay(std::string_view time)
{
    return CheckDayDiff(StringToDateTime(time)) == 0;
}

bool DateUtil::IsInGameDay(std::string_view time)
{
    return !time.empty() && DateTimeUtil::IsSameDay(DateTimeUtil::StringToDateTime(time), GameClock::Now(),
                                                    SwitchHour(DateSwitchHourType::TYPE_01));
}

int DateUtil::CheckDayDiff(DateTime recieveTime)
{
    // Negative for a time ahead: 30 hours from now gives -1.
    return static_cast<int>((GameClock::Now() - recieveTime) / std::chrono::days(1));
}

int DateUtil::CheckYearDiff(DateTime recieveTime)
{
    return CheckDayDiff(recieveTime) / 365;
}

bool DateUtil::IsTimeUnLimited(DateTime time, int limitDay)
{
    return DaysUntil(time) > limitDay;
}

bool DateUtil::IsLimit(DateTime time, int limitDay)
{
    // True for a time that has passed as well, since its days are 0 or less.
    return DaysUntil(time) <= limitDay;
}

bool DateUtil::IsPeriord(DateTime time, int limitDay)
{
    // The last 24 hours count as 0 days and so fall outside.
    return DaysUntil(time) > 0 && DaysUntil(time) <= limitDay;
}

std::string DateUtil::RemainingTimeStr(DateTime time, std::string_view remainingStr, std::string_view unlimitStr,
                                       int limitDay)
{
    return SecondToTimeStr(DateTimeUtil::TimeDiffForSecond(GameClock::Now(), time), remainingStr, unlimitStr, limitDay);
}

std::string DateUtil::SecondToTimeStr(std::int64_t second, std::string_view remainingStr, std::string_view unlimitStr,
                                      int limitDay)
{
    // With a limit of 3, three days and 23 hours still show as "3日", and four days give
    // unlimitStr. Below one day the limit plays no part.
    if (const std::int64_t days = second / 86400; days >= 1)
        return days > limitDay ? std::string(unlimitStr) : fmt::format("{}{}日", remainingStr, days);
    if (const std::int64_t hours = second / 3600; hours >= 1)
        return fmt::format("{}{}時間", remainingStr, hours);
    if (const std::int64_t minutes = second / 60; minutes >= 1)
        return fmt::format("{}{}分", remainingStr, minutes);
    // A negative time passes all the tests above and shows as "0秒".
    return fmt::format("{}{}秒", remainingStr, std::max<std::int64_t>(second, 0));
}

DateTime DateUtil::GetNextResetTime(DateSwitchHourType switchHourType)
{
    const DateTime now = GameClock::Now();
    const DateTime reset = now.Date().AddHours(SwitchHour(switchHourType));
    // With the hour at 5, 03:00 leads to 05:00 today and 06:00 to 05:00 tomorrow.
    return reset < now ? reset.AddDays(1) : reset;
}

DateTime DateUtil::GetBeginningOfDay(DateSwitchHourType switchHourType)
{
    return GetNextResetTime(switchHourType).AddDays(-1);
}

DateTime DateUtil::GetNextWeeklyResetTime(DateSwitchHourType switchHourType)
{
    const DateTime now = GameClock::Now();
    const int hour = SwitchHour(switchHourType);
    const int day = Constant::DATE_SWITCH_WEEKLY_TYPE_01();
    const DateTime reset = now.Date().AddHours(hour);
    // On the reset day itself, before the hour, the reset is still to come today.
    if (now.DayOfWeek() == day && now.Hour() < hour)
        return reset;
    // Gives 1 to 7 days, and adding 6 keeps the remainder from going negative. For a reset on
    // Monday (1), Wednesday (3) gives 4 % 7 + 1 = 5, and Monday after the hour 6 % 7 + 1 = 7.
    return reset.AddDays((day - now.DayOfWeek() + 6) % 7 + 1);
}

int DateUtil::GetAge(std::string_view birthday)
{
    const auto born = DateTime::Parse(birthday, "yyyy-MM-dd");
    if (!born)
        return 0;
    const DateTime now = GameClock::Now();
    // Compares the month first, then the day: for a birthday on 15 June, 14 June still counts one
    // year less.
    const bool hadBirthday = std::pair(now.Month(), now.Day()) >= std::pair(born->Month(), born->Day());
    return std::max(now.Year() - born->Year() - (hadBirthday ? 0 : 1), 0);
}

bool DateUtil::IsBetweenTime(std::string_view startTime, std::string_view endTime, DateTime now,
                             std::string_view format)
{
    const auto start = DateTime::Parse(startTime, format);
    const auto end = DateTime::Parse(endTime, format);
    if (!start || !end)
    {
        LogError("\"{}\" is no time of the form {}", start ? endTime : startTime, format);
        return false;
    }

    // Moves both times of day onto today's date, whatever date the parser filled in.
    const DateTime opens = now.Date() + (*start - start->Date());
    DateTime closes = now.Date() + (*end - end->Date());
    if (closes.Hour() < opens.Hour())
    {
        closes = closes.AddDays(1);
        // For 22:00 to 02:00, the end is now tomorrow. At 01:00, a day later is still before that
        // end, so now moves into the same night; at 23:00 it is not, and now stays.
        const bool isAfterMidnight = now.AddDays(1) <= closes;
        if (isAfterMidnight)
            now = now.AddDays(1);
    }
    return IsBetweenTime(opens, closes, now);
}

bool DateUtil::IsBetweenTime(DateTime startTime, DateTime endTime, DateTime now)
{
    return startTime <= now && now <= endTime;
}

bool DateUtil::IsBetween(std::string_view startTime, std::string_view endTime, DateTime dateTime)
{
    return IsBetweenTime(StringToDateTime(startTime), StringToDateTime(endTime), dateTime);
}

std::string DateUtil::GetTermStringFormat(std::string_view startTime, std::string_view endTime, std::string_view format,
                                          bool isTermHidden)
{
    // Checked first, so the texts of a hidden term are never parsed.
    if (isTermHidden)
        return {};
    return StringToDateTime(startTime).Format(format) + "〜" + StringToDateTime(endTime).Format(format);
}
