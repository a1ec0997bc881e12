#include "api/userdata/EventUserShopItemCounter.h"

void EventUserShopItemCounter::Update(const Rows<EventUserShopItemCounterModel>& list)
{
    for (const auto& counter : list)
        _data.Set({counter->eventId, counter->shopItemId}, counter);
}

int EventUserShopItemCounter::GetTimes(int eventId, int shopItemId) const
{
    const auto counter = GetByMasterId(eventId, shopItemId);
    return counter ? counter->times : 0;
}
