#pragma once

#include "api/userdata/BaseLocalData.h"

/// Exchanges counted of a line of an exchange shop.
struct UserExchangeCounterModel : Record
{
    std::string userId;
    int exchangeId = 0;     // the shop
    int exchangeItemId = 0; // its line
    int exchangeCount = 0;
    std::string resetAt;
    FIELDS(Record, userId, exchangeId, exchangeItemId, exchangeCount, resetAt)
};

class UserShopExchangeItemCounter : public BaseLocalData<UserExchangeCounterModel>
{
public:
    void UpdateModel(const Row<UserExchangeCounterModel>& counter);

    /// These also know what a complete list of the server left out. Null when there is none.
    Row<UserExchangeCounterModel> Get(int exchangeId, int exchangeItemId) const;
    int GetTimes(int exchangeId, int exchangeItemId) const;

protected:
    void CreateMapData(const Rows<UserExchangeCounterModel>& list) override;

private:
    RowMap<std::pair<int, int>, UserExchangeCounterModel> _dataMap; // by shop and line
};
