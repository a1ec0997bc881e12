#pragma once

#include "masterdata/KeyedMasterDataAccessor.h"

struct DTOShopExchangeItem : BaseDto
{
    int sort = 0;
    std::string name;    // empty: that of the first reward
    int isDaily = 0;     // 1: counted anew each day
    int numberLimit = 0; // purchases allowed; 0: without limit
    int cost = 0;
    std::string rewards;
    int isTermHidden = 0; // 1: the period is not shown
    std::string startAt;
    std::string endAt;
    FIELDS(BaseDto, sort, name, isDaily, numberLimit, cost, rewards, isTermHidden, startAt, endAt)
};

class ShopExchangeItemMasterAccessor : public KeyedMasterDataAccessor<DTOShopExchangeItem, "/shop/exchange/item/{0}">
{
public:
    /// Those on sale now, in the table's order.
    std::vector<const DTOShopExchangeItem*> GetAvailableItems(int shopId);
};
