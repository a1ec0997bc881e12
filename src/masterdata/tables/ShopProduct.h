#pragma once

#include "masterdata/BaseMasterDataAccessor.h"

/// Premium currency to buy with money.
struct DTOShopProduct : BaseDto
{
    int sort = 0;
    std::string name;
    std::string productId; // in the store
    int isDaily = 0;       // 1: counted anew each day
    int numberLimit = 0;   // purchases allowed; 0: without limit
    int price = 0;         // money
    int masterId = 0;
    int quantity = 0; // premium currency
    std::string rewards;
    int beginner = 0; // 1: for new players only
    int normalItemValue = 0;
    int normalGachaValue = 0;
    int eventItemValue = 0;
    int eventGachaValue = 0;
    std::string startAt;
    std::string endAt;
    std::string platform; // "App_Pay": not offered here
    FIELDS(BaseDto, sort, name, productId, isDaily, numberLimit, price, masterId, quantity, rewards, beginner,
           normalItemValue, normalGachaValue, eventItemValue, eventGachaValue, startAt, endAt, platform)
};

class ShopProductMasterAccessor : public BaseMasterDataAccessor<DTOShopProduct, "/shop/product">
{
};
