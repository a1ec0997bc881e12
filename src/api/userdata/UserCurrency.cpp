/*
 * Passes the premium currency row from the server to the observed global value that the balance
 * getters read, and keeps product counters by product id. Rows of other currencies in a list are
 * dropped.
 */
#include "api/userdata/UserCurrency.h"

namespace
{
constexpr int premiumCurrencyId = 101001;
}

void UserCurrency::UpdateCurrency(const Rows<UserCurrencyModel>& list)
{
    const auto premium = std::ranges::find(list, premiumCurrencyId, [](const auto& row) { return row->currencyId; });
    if (premium != list.end())
        UpdateCurrency(*premium);
}

void UserCurrency::UpdateCurrency(Row<UserCurrencyModel> row)
{
    // A null row is ignored, because the getters dereference the observed row without a check.
    if (row)
        ServerObverver::UserCurrency::Currency.Set(std::move(row));
}

int UserCurrency::GetPaidCurrency() const
{
    return ServerObverver::UserCurrency::Currency.Get()->paid;
}

int UserCurrency::GetFreeCurrency() const
{
    return ServerObverver::UserCurrency::Currency.Get()->free;
}

int UserCurrency::GetCurrencyId() const
{
    return ServerObverver::UserCurrency::Currency.Get()->currencyId;
}

void UserCurrency::UpdateCounter(const Rows<UserShopProductCounterModel>& list, bool clean)
{
    // Without clean, counters that the list doesn't name stay as they were.
    if (clean)
        _shopProductCounterMap.Clear();
    for (const auto& counter : list)
        _shopProductCounterMap.Set(counter->shopProductId, counter);
}
