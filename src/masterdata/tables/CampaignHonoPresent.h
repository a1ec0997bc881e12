#pragma once

#include "masterdata/KeyedMasterDataAccessor.h"

/// Something to exchange campaign items for.
struct DTOCampaignHonoPresent : BaseDto
{
    int sort = 0;
    std::string name;
    std::string description;
    std::string cost;    // a reward text
    std::string rewards; // a reward text; of several the picture stands for all
    std::string image;
    int upperLimit = 0; // 0: without limit
    FIELDS(BaseDto, sort, name, description, cost, rewards, image, upperLimit)
};

class CampaignHonoPresentMasterAccessor
    : public KeyedMasterDataAccessor<DTOCampaignHonoPresent, "/campaign/hono/{0}/present/{1}">
{
};
