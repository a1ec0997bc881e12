/*
 * Checks a sale period against the game clock, with both bounds read by the same lambda.
 */
#include "masterdata/SalePeriod.h"

#include "core/util/GameClock.h"

bool IsOnSale(std::string_view startAt, std::string_view endAt)
{
    // Read once, so that both bounds are compared with the same moment.
    const DateTime now = GameClock::Now();
    // Only a bound that stands alone may leave the standard form.
    const bool isSingle = startAt.empty() || endAt.empty();
    const auto read = [&](std::string_view bound)
    {
        // Now itself stands in for a missing bound and passes its comparison as equal.
        if (bound.empty())
            return std::optional(now);
        return isSingle ? DateTime::ParseAnyForm(bound) : DateTime::Parse(bound);
    };
    const std::optional<DateTime> start = read(startAt);
    const std::optional<DateTime> end = read(endAt);
    return start && end && *start <= now && now <= *end;
}
