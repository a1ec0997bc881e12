#pragma once

#include "masterdata/BaseMasterDataAccessor.h"

/// Something to buy with premium currency.
struct DTOShopItem : BaseDto
{
    int sort = 0;
    std::string name;    // empty: that of the first reward
    std::string special; // a label
    int isDaily = 0;     // 1: counted anew each day
    int numberLimit = 0; // purchases allowed; 0: without limit
    int price = 0;
    std::string rewards;
    int isTermHidden = 0; // 1: the period is not shown
    std::string startAt;
    std::string endAt;
    FIELDS(BaseDto, sort, name, special, isDaily, numberLimit, price, rewards, isTermHidden, startAt, endAt)
};

class ShopItemMasterAccessor : public BaseMasterDataAccessor<DTOShopItem, "/shop/item">
{
public:
    /// Those on sale now, in the table's order.
    std::vector<const DTOShopItem*> GetAvailableItems();
};
