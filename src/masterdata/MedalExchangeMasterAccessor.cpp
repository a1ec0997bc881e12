/*
 * Writes reset times as Japanese text and picks the medal number for a count of resets. Joined
 * splits the entries and has each written by the function it is given.
 */
#include "masterdata/MedalExchangeMasterAccessor.h"

#include "core/util/StringUtil.h"
#include "masterdata/Cells.h"

namespace
{
std::string Weekday(int day)
{
    constexpr std::array names = {"月曜日", "火曜日", "水曜日", "木曜日", "金曜日", "土曜日", "日曜日"};
    // Other numbers give no weekday, so that only the hour is shown.
    return day >= 1 && day <= 7 ? names[static_cast<std::size_t>(day) - 1] : "";
}

std::string WeeklyTime(std::string_view entry)
{
    const std::vector<int> dayAndHour = Cells::Ints(entry, '-', 2);
    return fmt::format("{}{}時", Weekday(dayAndHour[0]), dayAndHour[1]);
}

std::string DailyTime(std::string_view entry)
{
    return fmt::format("{}時", entry);
}

std::string Joined(std::string_view resets, std::string (*write)(std::string_view entry))
{
    std::string text;
    for (const std::string_view entry : Cells::Split(resets, '|'))
        text += (text.empty() ? "" : "、") + write(entry);
    return text;
}
} // namespace

std::string MedalExchangeMasterAccessor::GetResetStr(std::string_view dailyReset, std::string_view weeklyReset)
{
    // Daily hours win: the weekly text is looked at only when they are blank.
    if (!StringUtil::IsBlank(dailyReset))
        return Joined(StringUtil::Trim(dailyReset), DailyTime);
    if (!StringUtil::IsBlank(weeklyReset))
        return Joined(StringUtil::Trim(weeklyReset), WeeklyTime);
    return {};
}

int MedalExchangeMasterAccessor::GetResetNumber(std::string_view resetMedal, int currentResetTimes)
{
    if (StringUtil::IsBlank(resetMedal))
        return 0;
    for (const std::string_view entry : Cells::Split(resetMedal, '|'))
    {
        const std::vector<std::string_view> fields = Cells::Split(entry, '-', 3); // the first is not used
        const int resets = Cells::Int(fields[1]);
        const int medals = Cells::Int(fields[2]);
        // The first match ends the search, so entries need rising reset counts. For
        // "1-3-10|1-5-20" and 3 resets so far, 3 > 3 fails and 5 > 3 gives 20.
        if (resets > currentResetTimes)
            return medals;
    }
    return 0;
}
