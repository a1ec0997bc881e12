/*
 * Two calls for an event's shop, one that asks for the counters and one that buys. Both bring back
 * the same answer body, so a purchase renews the counters without a second info request.
 */
#pragma once

#include "api/client/BaseYarboStandardRequest.h"
#include "api/endpoints/EventPostData.h"
#include "api/userdata/EventUserShopItemCounter.h"

struct EventShopItemResponse : BaseYarboResponse
{
    Rows<EventUserShopItemCounterModel> event_user_shop_item_counter;
    FIELDS(BaseYarboResponse, event_user_shop_item_counter)
};

/// What the player has bought in an event's shop.
class EventShopItemInfoRequest
    : public BaseYarboStandardRequest<"api/event/shop/item/info", EventPostData, EventShopItemResponse>
{
    void OnYarboReceiveData() override;
};

// number is how many to buy and starts at 0, so the caller has to set it.
struct EventShopItemBuyPost : BaseYarboPostBody
{
    int eventId = 0;
    int shopItemId = 0;
    int number = 0;
    FIELDS(BaseYarboPostBody, eventId, shopItemId, number)
};

class EventShopItemBuyRequest
    : public BaseYarboStandardRequest<"api/event/shop/item/buy", EventShopItemBuyPost, EventShopItemResponse>
{
    void OnYarboReceiveData() override;
};
