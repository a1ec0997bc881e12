/*
 * Reads how often a shop line was bought, 0 when it has no counter.
 */
#include "api/userdata/EventUserShopItemCounter.h"

int EventUserShopItemCounter::GetTimes(int eventId, int shopItemId) const
{
    const auto counter = GetByMasterId(eventId, shopItemId);
    return counter ? counter->times : 0;
}
