/*
 * Sells a quantity of one item, named by its reward type and its id within that type.
 */
#pragma once

#include "api/client/BaseYarboStandardRequest.h"

struct UserItemSellPostData : BaseYarboPostBody
{
    int rewardTypeId = 0; // a Constants::RewardType
    int masterId = 0;
    int quantity = 0;
    FIELDS(BaseYarboPostBody, rewardTypeId, masterId, quantity)
};

// Adds no OnYarboReceiveData of its own, since the answer has nothing beyond the base.
class UserItemSellRequest : public BaseYarboStandardRequest<"api/item/sell", UserItemSellPostData, BaseYarboResponse>
{
};
