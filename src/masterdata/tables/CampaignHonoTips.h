#pragma once

#include "masterdata/KeyedMasterDataAccessor.h"

struct DTOCampaignHonoTips : BaseDto
{
    int category = 0;
    int mustDisplayCategory = 0; // the category for which it opens by itself
    std::string title;
    std::string imageId;
    FIELDS(BaseDto, category, mustDisplayCategory, title, imageId)
};

class CampaignHonoTipsMasterAccessor : public KeyedMasterDataAccessor<DTOCampaignHonoTips, "/campaign/hono/{0}/tips">
{
};
