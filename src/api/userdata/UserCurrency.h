#pragma once

#include "api/userdata/RowMap.h"
#include "api/userdata/Store.h"

/// Premium currency held.
struct UserCurrencyModel : Record
{
    std::string userId;
    int currencyId = 0;
    int free = 0;
    int paid = 0;
    std::string createdAt;
    FIELDS(Record, userId, currencyId, free, paid, createdAt)
};

/// Purchases counted of a product that is sold for money.
struct UserShopProductCounterModel : Record
{
    std::string userId;
    int shopProductId = 0;
    int times = 0;
    std::string resetAt;
    FIELDS(Record, userId, shopProductId, times, resetAt)
};

/// The premium currency, which stands in ServerObverver::UserCurrency::Currency, and the product counters.
class UserCurrency
{
public:
    int purchaseBirthdayMasterId = 0; // the age group that limits purchases

    /// Takes the premium currency from the list, when it is there.
    void UpdateCurrency(const Rows<UserCurrencyModel>& list);
    void UpdateCurrency(Row<UserCurrencyModel> row);

    int GetTotalCurrency() const { return GetPaidCurrency() + GetFreeCurrency(); }
    int GetPaidCurrency() const;
    int GetFreeCurrency() const;
    int GetCurrencyId() const;

    void UpdateCounter(const Rows<UserShopProductCounterModel>& list, bool clean);

    /// Null when there is none.
    Row<UserShopProductCounterModel> GetProductCounter(int productId) const
    {
        return _shopProductCounterMap.Find(productId);
    }

private:
    RowMap<int, UserShopProductCounterModel> _shopProductCounterMap;
};

namespace ServerObverver
{
struct UserCurrency
{
    /// Never null.
    inline static Observed<Row<UserCurrencyModel>> Currency{MakeRow<UserCurrencyModel>()};
};
} // namespace ServerObverver
