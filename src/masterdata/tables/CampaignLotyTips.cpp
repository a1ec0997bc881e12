/*
 * Counts the campaign's tips whose isDaily is exactly 1.
 */
#include "masterdata/tables/CampaignLotyTips.h"

int CampaignLotyTipsMasterAccessor::GetDailyTipsNum(int campaignId)
{
    return static_cast<int>(std::ranges::count(All(campaignId), 1, &DTOCampaignLotyTips::isDaily));
}
