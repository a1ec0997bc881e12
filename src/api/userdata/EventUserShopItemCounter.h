#pragma once

#include "api/userdata/BaseEventModel.h"
#include "api/userdata/RowMap.h"
#include "api/userdata/Store.h"

/// Purchases counted of a line of an event's shop.
struct EventUserShopItemCounterModel : BaseEventModel
{
    std::string userId;
    int shopItemId = 0;
    int times = 0;
    std::string resetAt;
    FIELDS(BaseEventModel, userId, shopItemId, times, resetAt)
};

class EventUserShopItemCounter
{
public:
    void Update(const Rows<EventUserShopItemCounterModel>& list);

    /// Null when there is none.
    Row<EventUserShopItemCounterModel> GetByMasterId(int eventId, int shopItemId) const
    {
        return _data.Find({eventId, shopItemId});
    }
    int GetTimes(int eventId, int shopItemId) const;

private:
    RowMap<std::pair<int, int>, EventUserShopItemCounterModel> _data; // by event and line
};
