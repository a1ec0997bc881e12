/*
 * Keeps each exchange counter in the base store under a text key and in _dataMap under the pair of
 * ids, which Get and GetTimes read.
 */
#include "api/userdata/UserShopExchangeItemCounter.h"

void UserShopExchangeItemCounter::CreateMapData(const Rows<UserExchangeCounterModel>& list)
{
    for (const auto& counter : list)
        UpdateModel(counter);
}

void UserShopExchangeItemCounter::UpdateModel(const Row<UserExchangeCounterModel>& counter)
{
    AddDataMap(fmt::format("{}-{}", counter->exchangeId, counter->exchangeItemId), counter);
    _dataMap.Set({counter->exchangeId, counter->exchangeItemId}, counter);
}

Row<UserExchangeCounterModel> UserShopExchangeItemCounter::Get(int exchangeId, int exchangeItemId) const
{
    return _dataMap.Find({exchangeId, exchangeItemId});
}

int UserShopExchangeItemCounter::GetTimes(int exchangeId, int exchangeItemId) const
{
    const auto counter = Get(exchangeId, exchangeItemId);
    return counter ? counter->exchangeCount : 0;
}
