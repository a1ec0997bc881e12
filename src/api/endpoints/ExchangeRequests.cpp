/*
 * Stores the exchange counters, passing true for the info answer and false after a purchase.
 */
#include "api/endpoints/ExchangeRequests.h"

void ShopExchangeItemInfoRequest::OnYarboReceiveData()
{
    Store<UserShopExchangeItemCounter>().Update(GetResultBody().user_exchange_counter, true);
}

void ShopExchangeItemBuyRequest::OnYarboReceiveData()
{
    Store<UserShopExchangeItemCounter>().Update(GetResultBody().user_exchange_counter, false);
}
