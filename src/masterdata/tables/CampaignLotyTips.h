#pragma once

#include "masterdata/KeyedMasterDataAccessor.h"

struct DTOCampaignLotyTips : BaseDto
{
    int category = 0;
    int mustDisplayCategory = 0; // the category for which it opens by itself
    std::string title;
    std::string imageId;
    int isDaily = 0; // 1: one of the daily set
    FIELDS(BaseDto, category, mustDisplayCategory, title, imageId, isDaily)
};

class CampaignLotyTipsMasterAccessor : public KeyedMasterDataAccessor<DTOCampaignLotyTips, "/campaign/loty/{0}/tips">
{
public:
    int GetDailyTipsNum(int campaignId);
};
