/*
 * Files purchase counters under the shop item id, as text and as master id. Lists and single
 * records both go through UpdateModelData, so the two maps are filled alike.
 */
#include "api/userdata/UserShopItemCounter.h"

void UserShopItemCounter::CreateMapData(const Rows<UserShopItemCounterModel>& list)
{
    for (const auto& counter : list)
        UpdateModelData(counter);
}

void UserShopItemCounter::UpdateModelData(const Row<UserShopItemCounterModel>& counter)
{
    AddDataMap(std::to_string(counter->shopItemId), counter);
    AddMasterIdMap(counter->shopItemId, counter);
}

int UserShopItemCounter::GetTimes(int shopItemId) const
{
    const auto counter = GetByMasterId(shopItemId);
    return counter ? counter->times : 0;
}
