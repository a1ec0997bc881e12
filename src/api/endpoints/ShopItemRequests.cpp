/*
 * Updates the item counters: the info answer replaces them all, a purchase merges only its own
 * rows.
 */
#include "api/endpoints/ShopItemRequests.h"

void ShopItemInfoRequest::OnYarboReceiveData()
{
    Store<UserShopItemCounter>().Update(GetResultBody().user_shop_item_counter, true);
}

void ShopItemBuyRequest::OnYarboReceiveData()
{
    Store<UserShopItemCounter>().Update(GetResultBody().user_shop_item_counter, false);
}
