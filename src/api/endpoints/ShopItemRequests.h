/*
 * Declares the reading of what was bought in the item shop and the buying itself. Both answers
 * bring counters of the same row type for the same store, yet the first is a full list and the
 * second only a part, which is why their hooks differ.
 */
#pragma once

#include "api/client/BaseYarboStandardRequest.h"
#include "api/userdata/UserShopExchangeItemCounter.h"
#include "api/userdata/UserShopItemCounter.h"

struct ShopItemInfoResponse : BaseYarboResponse
{
    Rows<UserShopItemCounterModel> user_shop_item_counter;
    Rows<UserExchangeCounterModel> user_exchange_counter;
    FIELDS(BaseYarboResponse, user_shop_item_counter, user_exchange_counter)
};

/// What the player has bought in the item shop.
class ShopItemInfoRequest
    : public BaseYarboStandardRequest<"api/shop/item/info", BaseYarboPostBody, ShopItemInfoResponse>
{
    void OnYarboReceiveData() override;
};

struct ShopItemBuyPost : BaseYarboPostBody
{
    int shopItemId = 0;
    // How many to buy at once; the default of 0 must be replaced by the caller.
    int number = 0;
    FIELDS(BaseYarboPostBody, shopItemId, number)
};

// Holds only counters; what was bought is not a field of its own here.
struct ShopItemBuyResponse : BaseYarboResponse
{
    Rows<UserShopItemCounterModel> user_shop_item_counter;
    FIELDS(BaseYarboResponse, user_shop_item_counter)
};

class ShopItemBuyRequest : public BaseYarboStandardRequest<"api/shop/item/buy", ShopItemBuyPost, ShopItemBuyResponse>
{
    void OnYarboReceiveData() override;
};
