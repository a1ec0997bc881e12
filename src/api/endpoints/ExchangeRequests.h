/*
 * Two calls for the exchange shops: one asks for the counters, the other exchanges a line. Both
 * bring user_exchange_counter for the same store, but only the info answer has convert_medal.
 */
#pragma once

#include "api/client/BaseYarboStandardRequest.h"
#include "api/userdata/ConvertMedalModel.h"
#include "api/userdata/UserShopExchangeItemCounter.h"

struct ShopExchangeItemInfoResponse : BaseYarboResponse
{
    Rows<UserExchangeCounterModel> user_exchange_counter;
    // Not stored by the handler, so it has to be read from the answer.
    std::vector<ConvertMedalModel> convert_medal;
    FIELDS(BaseYarboResponse, user_exchange_counter, convert_medal)
};

/// What the player has exchanged.
class ShopExchangeItemInfoRequest
    : public BaseYarboStandardRequest<"api/exchange/info", BaseYarboPostBody, ShopExchangeItemInfoResponse>
{
    void OnYarboReceiveData() override;
};

struct ShopExchangeItemBuyPost : BaseYarboPostBody
{
    int exchangeId = 0;     // the shop
    int exchangeItemId = 0; // its line
    int quantity = 0;
    FIELDS(BaseYarboPostBody, exchangeId, exchangeItemId, quantity)
};

struct ShopExchangeItemBuyResponse : BaseYarboResponse
{
    Rows<UserExchangeCounterModel> user_exchange_counter;
    FIELDS(BaseYarboResponse, user_exchange_counter)
};

class ShopExchangeItemBuyRequest
    : public BaseYarboStandardRequest<"api/exchange/execute", ShopExchangeItemBuyPost, ShopExchangeItemBuyResponse>
{
    void OnYarboReceiveData() override;
};
