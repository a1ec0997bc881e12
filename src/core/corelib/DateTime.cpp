/*
 * Holds a date as one count of microseconds since 1970 in local time and converts it to and from
 * text and calendar parts. Parse and Format walk a pattern alike: TakeField cuts a run of one
 * letter off its front, and other characters stand for themselves. ParseAnyForm only tries Parse
 * with several patterns. The getters work their part out of the count on every call.
 */
#include "core/corelib/DateTime.h"

#include <ctime>

namespace chrono = std::chrono;

namespace
{
// Takes a run of one repeated pattern letter.
std::string_view TakeField(std::string_view& pattern)
{
    // A run that reaches the end gives npos, which the size caps. The pattern must not be empty,
    // since front() is read.
    const std::size_t length = std::min(pattern.find_first_not_of(pattern.front()), pattern.size());
    const std::string_view field = pattern.substr(0, length);
    pattern.remove_prefix(length);
    return field;
}

// One letter takes one or two digits, more letters exactly as many.
std::optional<int> TakeNumber(std::string_view& text, std::size_t letters)
{
    const std::size_t most = std::max<std::size_t>(letters, 2);
    std::size_t digits = 0;
    int number = 0;
    while (digits < std::min(most, text.size()) && text[digits] >= '0' && text[digits] <= '9')
        number = number * 10 + (text[digits++] - '0');
    if (digits < letters)
        return {};
    text.remove_prefix(digits);
    return number;
}

bool IsPatternLetter(char c)
{
    return std::string_view("yMdHms").contains(c);
}
} // namespace

// Checks nothing: parts that are too large roll over, so hour 24 is the next midnight and April 31
// becomes May 1. Parse does its checks before it comes here.
DateTime::DateTime(int year, int month, int day, int hour, int minute, int second)
    : _time(chrono::local_days(chrono::year(year) / month / day) + chrono::hours(hour) + chrono::minutes(minute) +
            chrono::seconds(second))
{
}

DateTime DateTime::Now()
{
    const auto now = chrono::system_clock::now();
    const std::time_t seconds = chrono::system_clock::to_time_t(now);
    std::tm local{};
    localtime_r(&seconds, &local);
    // The UTC offset turns the clock's UTC count into wall-clock time: at +09:00, 20:00 becomes
    // 05:00 of the next day.
    return DateTime(
        Time(chrono::duration_cast<chrono::microseconds>(now.time_since_epoch()) + chrono::seconds(local.tm_gmtoff)));
}

std::optional<DateTime> DateTime::Parse(std::string_view text, std::string_view pattern)
{
    // Parts that the pattern leaves out keep these values: "7:05" read with "H:mm" is 07:05 on
    // January 1 of year 1.
    std::map<char, int> parts = {{'y', 1}, {'M', 1}, {'d', 1}, {'H', 0}, {'m', 0}, {'s', 0}};
    while (!pattern.empty())
    {
        if (IsPatternLetter(pattern.front()))
        {
            const std::string_view field = TakeField(pattern);
            const std::optional<int> number = TakeNumber(text, field.size());
            if (!number)
                return {};
            parts[field.front()] = *number;
        }
        else
        {
            if (text.empty() || text.front() != pattern.front())
                return {};
            text.remove_prefix(1);
            pattern.remove_prefix(1);
        }
    }
    const chrono::year_month_day date = chrono::year(parts['y']) / parts['M'] / parts['d'];
    // Left-over text fails. Year 0 needs its own test, because chrono takes it as valid.
    // TakeNumber reads no sign, so the time needs no lower bounds.
    if (!text.empty() || parts['y'] < 1 || !date.ok() || parts['H'] > 23 || parts['m'] > 59 || parts['s'] > 59)
        return {};
    return DateTime(parts['y'], parts['M'], parts['d'], parts['H'], parts['m'], parts['s']);
}

std::optional<DateTime> DateTime::ParseAnyForm(std::string_view text)
{
    text.remove_prefix(std::min(text.find_first_not_of(' '), text.size()));
    // For a blank text npos + 1 wraps to 0, which leaves it empty, and no form fits.
    text = text.substr(0, text.find_last_not_of(' ') + 1);
    for (const char* date : {"yyyy-M-d", "yyyy/M/d", "yyyy.M.d"})
        for (const char* time : {" H:m:s", "", " H:m", "TH:m:s", "TH:m"})
            if (const auto parsed = Parse(text, std::string(date) + time))
                return parsed;
    return {};
}

std::string DateTime::Format(std::string_view pattern) const
{
    const std::map<char, int> parts = {{'y', Year()}, {'M', Month()},  {'d', Day()},
                                       {'H', Hour()}, {'m', Minute()}, {'s', Second()}};
    std::string text;
    while (!pattern.empty())
    {
        if (IsPatternLetter(pattern.front()))
        {
            const std::string_view field = TakeField(pattern);
            // The run's length is the least width, not a limit: month 5 gives "05" for MM, but
            // "yy" still writes 2024 in full.
            text += fmt::format("{:0{}}", parts.at(field.front()), field.size());
        }
        else
        {
            text += pattern.front();
            pattern.remove_prefix(1);
        }
    }
    return text;
}

int DateTime::Year() const
{
    // Before 1970 the count is negative, and floor still finds the right day: 1969-12-31 18:00 is
    // -6 hours, so day -1, where truncation would give day 0.
    return static_cast<int>(chrono::year_month_day(chrono::floor<chrono::days>(_time)).year());
}

int DateTime::Month() const
{
    return static_cast<int>(static_cast<unsigned>(chrono::year_month_day(chrono::floor<chrono::days>(_time)).month()));
}

int DateTime::Day() const
{
    return static_cast<int>(static_cast<unsigned>(chrono::year_month_day(chrono::floor<chrono::days>(_time)).day()));
}

int DateTime::Hour() const
{
    return static_cast<int>(chrono::floor<chrono::hours>(_time - Date()._time).count());
}

int DateTime::Minute() const
{
    // At 07:45:30 this is 465 whole minutes since midnight, and 465 % 60 = 45.
    return static_cast<int>(chrono::floor<chrono::minutes>(_time - Date()._time).count() % 60);
}

int DateTime::Second() const
{
    return static_cast<int>(chrono::floor<chrono::seconds>(_time - Date()._time).count() % 60);
}

int DateTime::DayOfWeek() const
{
    return static_cast<int>(chrono::weekday(chrono::floor<chrono::days>(_time)).c_encoding());
}

DateTime DateTime::Date() const
{
    return DateTime(chrono::floor<chrono::days>(_time));
}
