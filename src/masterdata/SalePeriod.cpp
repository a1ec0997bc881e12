#include "masterdata/SalePeriod.h"

#include "core/corelib/DateTimeUtil.h"
#include "core/util/GameClock.h"

bool IsOnSale(std::string_view startAt, std::string_view endAt)
{
    const DateTime now = GameClock::Now();
    return (startAt.empty() || DateTimeUtil::StringToDateTime(startAt) <= now) &&
           (endAt.empty() || now <= DateTimeUtil::StringToDateTime(endAt));
}
