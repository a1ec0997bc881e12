#pragma once

#include <chrono>
#include <optional>
#include <string>
#include <string_view>

/// A date and time of the Gregorian calendar without a zone. A new one is the zero date, year 1, January 1, 00:00:00:
/// what an unreadable text counts as.
class DateTime
{
public:
    /// The form of dates in master tables and answers.
    static constexpr const char* Standard = "yyyy-MM-dd HH:mm:ss";

    constexpr DateTime() = default;
    DateTime(int year, int month, int day, int hour = 0, int minute = 0, int second = 0);

    /// The device's own date and time. Periods read GameClock instead.
    static DateTime Now();

    /// Patterns know yyyy, MM, M, dd, d, HH, H, mm, m, ss and s; other characters stand for themselves. The text must
    /// fit the pattern exactly; nothing when it does not, or when there is no such date.
    static std::optional<DateTime> Parse(std::string_view text, std::string_view pattern = Standard);
    /// A date as people write it: year, month and day between "-", "/" or ".", then perhaps a time, with or without
    /// its seconds.
    static std::optional<DateTime> ParseAnyForm(std::string_view text);
    std::string Format(std::string_view pattern = Standard) const;

    int Year() const;
    int Month() const;
    int Day() const;
    int Hour() const;
    int Minute() const;
    int Second() const;
    /// 0 is Sunday.
    int DayOfWeek() const;

    /// The same day at 00:00:00.
    DateTime Date() const;

    DateTime AddDays(std::int64_t days) const { return *this + std::chrono::days(days); }
    DateTime AddHours(std::int64_t hours) const { return *this + std::chrono::hours(hours); }
    DateTime AddMinutes(std::int64_t minutes) const { return *this + std::chrono::minutes(minutes); }
    DateTime AddSeconds(std::int64_t seconds) const { return *this + std::chrono::seconds(seconds); }

    friend DateTime operator+(DateTime time, std::chrono::microseconds span) { return DateTime(time._time + span); }
    friend DateTime operator-(DateTime time, std::chrono::microseconds span) { return DateTime(time._time - span); }
    friend std::chrono::microseconds operator-(DateTime to, DateTime from) { return to._time - from._time; }
    auto operator<=>(const DateTime&) const = default;

private:
    using Time = std::chrono::local_time<std::chrono::microseconds>;
    static constexpr Time zero{std::chrono::local_days(std::chrono::year(1) / 1 / 1)};

    explicit constexpr DateTime(Time time) : _time(time) {}

    Time _time = zero;
};
