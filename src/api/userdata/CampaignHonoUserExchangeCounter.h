#pragma once

#include "api/userdata/RowMap.h"
#include "api/userdata/Store.h"

/// How often a member's reward was taken in an exchange campaign.
struct CampaignHonoUserExchangeCounterModel : Record
{
    std::string userId;
    int campaignId = 0;
    int memberId = 0;
    int rewardId = 0;
    int number = 0;
    FIELDS(Record, userId, campaignId, memberId, rewardId, number)
};

class CampaignHonoUserExchangeCounter
{
public:
    /// Counters are added and replaced, never removed.
    void Update(const Rows<CampaignHonoUserExchangeCounterModel>& list);

    Rows<CampaignHonoUserExchangeCounterModel> GetRewardsData(int campaignId, int memberId) const;
    int GetExchangeCount(int campaignId, int memberId, int rewardId) const;

private:
    RowMap<std::string, CampaignHonoUserExchangeCounterModel> _data; // by campaign, member and reward
};
