/*
 * Describes purchase counters and the store that answers how often a shop item was bought, 0
 * without a record.
 */
#pragma once

#include "api/userdata/BaseLocalData.h"

/// Purchases counted of a line of the item shop.
struct UserShopItemCounterModel : Record
{
    std::string userId;
    int shopItemId = 0;
    int times = 0;
    std::string resetAt;
    FIELDS(Record, userId, shopItemId, times, resetAt)
};

class UserShopItemCounter : public BaseLocalData<UserShopItemCounterModel>
{
public:
    // Takes in one counter without a list, filling the same maps, including the one GetTimes
    // reads.
    void UpdateModelData(const Row<UserShopItemCounterModel>& counter);
    int GetTimes(int shopItemId) const;

protected:
    void CreateMapData(const Rows<UserShopItemCounterModel>& list) override;
};
