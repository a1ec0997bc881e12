#pragma once

#include "api/userdata/BaseEventModel.h"
#include "api/userdata/MergedLocalData.h"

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
    : public MergedLocalData<&EventUserShopItemCounterModel::eventId, &EventUserShopItemCounterModel::shopItemId>
{
public:
    /// Null when there is none.
    Row<EventUserShopItemCounterModel> GetByMasterId(int eventId, int shopItemId) const
    {
        return map.Find({eventId, shopItemId});
    }
    int GetTimes(int eventId, int shopItemId) const;
};
