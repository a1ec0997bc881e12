/*
 * Describes the periods of a lottery campaign, where dayType tells entry from lottery, in a
 * separate table for each campaign.
 */
#pragma once

#include "masterdata/KeyedMasterDataAccessor.h"

struct DTOCampaignLotySchedule : BaseDto
{
    int dayType = 0; // 0: entry, else: lottery
    std::string startAt;
    std::string endAt;
    FIELDS(BaseDto, dayType, startAt, endAt)
};

class CampaignLotyScheduleMasterAccessor
    : public KeyedMasterDataAccessor<DTOCampaignLotySchedule, "/campaign/loty/{0}/schedule">
{
};
