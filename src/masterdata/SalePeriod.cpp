#include "masterdata/SalePeriod.h"

#include "core/corelib/DateTimeUtil.h"
#include "core/util/GameClock.h"

bool IsOnSale(std::string_view startAt, std::string_view endAt)
{
    constexpr DateTime unreadable;
    const DateTime now = GameClock::Now();
    const DateTime start = DateTimeUtil::StringToDateTime(startAt);
    const DateTime end = DateTimeUtil::StringToDateTime(endAt);
    return (startAt.empty() || (start != unreadable && start <= now)) && (endAt.empty() || now <= end);
}
