/*
 * Looking at the shop and buying in it both end in the same store of counters.
 */
#include "api/endpoints/EventShopRequests.h"

void EventShopItemInfoRequest::OnYarboReceiveData()
{
    Store<EventUserShopItemCounter>().Update(GetResultBody().event_user_shop_item_counter);
}

void EventShopItemBuyRequest::OnYarboReceiveData()
{
    Store<EventUserShopItemCounter>().Update(GetResultBody().event_user_shop_item_counter);
}
