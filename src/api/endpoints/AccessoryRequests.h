/*
 * Defines the requests that level up and sell accessories, each made of a path, a body to post and
 * an answer type. FIELDS names the members of a record after its base, so a new member must be
 * added there too. Only the sale handles its answer further.
 */
#pragma once

#include "api/client/BaseYarboStandardRequest.h"
#include "api/userdata/ConsumeItemModel.h"

struct AccessoryLevelUpPost : BaseYarboPostBody
{
    std::string userAccessoryId;
    std::vector<ConsumeItemModel> consumeItems;
    FIELDS(BaseYarboPostBody, userAccessoryId, consumeItems)
};

class AccessoryLevelUpRequest
    : public BaseYarboStandardRequest<"api/accessory/level/up", AccessoryLevelUpPost, BaseYarboResponse>
{
};

struct AccessorySellPost : BaseYarboPostBody
{
    std::vector<std::string> sellUserAccessoryIds;
    FIELDS(BaseYarboPostBody, sellUserAccessoryIds)
};

struct AccessorySellResponse : BaseYarboResponse
{
    std::vector<std::string> delete_user_accessory_id;
    FIELDS(BaseYarboResponse, delete_user_accessory_id)
};

class AccessorySellRequest
    : public BaseYarboStandardRequest<"api/accessory/sell", AccessorySellPost, AccessorySellResponse>
{
    void OnYarboReceiveData() override;
};
