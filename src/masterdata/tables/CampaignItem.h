/*
 * Describes campaign items, each with a member, an effect and an upper limit, in a separate table
 * for each key in the path.
 */
#pragma once

#include "masterdata/KeyedMasterDataAccessor.h"

struct DTOCampaignItem : BaseDto
{
    std::string type;
    int memberId = 0;
    std::string name;
    int effect = 0;
    std::string itemEffect;
    int upperLimit = 0;
    FIELDS(BaseDto, type, memberId, name, effect, itemEffect, upperLimit)
};

class CampaignItemMasterAccessor : public KeyedMasterDataAccessor<DTOCampaignItem, "/campaign/item/{0}">
{
};
