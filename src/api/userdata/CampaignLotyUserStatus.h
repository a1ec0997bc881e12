#pragma once

#include "api/userdata/MergedLocalData.h"

/// When the player last asked for a lottery campaign's outcome.
struct CampaignLotyUserStatusModel : Record
{
    std::string userId;
    int campaignId = 0;
    std::string lastCheckedAt;
    FIELDS(Record, userId, campaignId, lastCheckedAt)
};

class CampaignLotyUserStatus : public MergedLocalData<&CampaignLotyUserStatusModel::campaignId>
{
public:
    /// All zeros and empty texts when there is none.
    CampaignLotyUserStatusModel GetData(int campaignId) const
    {
        const auto status = map.Find(campaignId);
        return status ? *status : CampaignLotyUserStatusModel();
    }
};
