#pragma once

#include "masterdata/KeyedMasterDataAccessor.h"

struct DTOEventShopItem : BaseDto
{
    int sort = 0;
    std::string name; // empty: that of the first reward
    std::string special;
    int isDaily = 0;    // 1: counted anew each day
    int upperLimit = 0; // purchases allowed; 0: without limit
    int price = 0;      // premium currency
    std::string rewards;
    int isTermHidden = 0; // 1: the period is not shown
    std::string startAt;
    std::string endAt;
    FIELDS(BaseDto, sort, name, special, isDaily, upperLimit, price, rewards, isTermHidden, startAt, endAt)
};

class EventShopItemMasterAccessor : public KeyedMasterDataAccessor<DTOEventShopItem, "/event/shop/item/{0}">
{
public:
    /// Those on sale now, in the table's order.
    std::vector<const DTOEventShopItem*> GetAvailableItems(int eventId);
};
