#pragma once

#include <string>
#include <string_view>

/// How medal exchanges write their resets.
struct MedalExchangeMasterAccessor
{
    /// The hours "5|17" or, without them, the weekdays and hours "1-5|4-17" as the player reads them:
    /// "月曜日5時、木曜日17時".
    static std::string GetResetStr(std::string_view dailyReset, std::string_view weeklyReset);

    /// Of entries "a-t-n" the n of the first whose t is greater than the resets so far; 0 when there is none.
    static int GetResetNumber(std::string_view resetMedal, int currentResetTimes);
};
