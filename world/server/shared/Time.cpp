#include "world/server/shared/Time.h"

#include "masterdata/Constant.h"
#include "masterdata/DateUtil.h"

namespace server
{

DateTime Date(std::string_view text)
{
    return text.empty() ? DateTime() : DateUtil::StringToDateTime(text);
}

bool IsOfWrongClock(const Call& call, DateTime time)
{
    constexpr int largestCorrection = 10 * 60;
    return time > call.now.AddSeconds(largestCorrection);
}

bool IsDueOnce(const Call& call, std::string_view from, bool& isDone)
{
    if (IsOfWrongClock(call, Date(from)))
        isDone = false;
    return call.now >= Date(from) && !std::exchange(isDone, true);
}

DateTime DayBegin(const Call& call, Reset reset)
{
    if (reset == Reset::Never)
        return {};
    const int hour = reset == Reset::AtResetHour ? Constant::DATE_SWITCH_HOUR_0000() : 0;
    return call.now.AddHours(-hour).Date().AddHours(hour);
}

bool BeginsNewDay(const Call& call, std::string& resetAt, Reset reset)
{
    const DateTime begin = DayBegin(call, reset);
    const DateTime last = Date(resetAt);
    if (last >= begin && !IsOfWrongClock(call, last))
        return false;
    resetAt = begin.Format(); // not now: the game expects the next reset on the date after this one
    return true;
}

Counter::Counter(const Call& call, int& count, std::string& resetAt, Reset reset) : _count(count)
{
    if (BeginsNewDay(call, resetAt, reset))
        count = 0;
}

void Counter::Add(int number, int limit)
{
    Require(number >= 1, "この数は選べません");
    Require(number <= (limit < 1 ? std::numeric_limits<int>::max() : limit) - _count, "回数の上限に達しています",
            Code::LimitReached);
    _count += number;
}

} // namespace server
