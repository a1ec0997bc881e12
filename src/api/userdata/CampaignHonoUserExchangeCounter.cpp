/*
 * Stores exchange counters under a text key made of campaign, member and reward, so that a newer
 * row replaces the older one for the same reward. Update and GetExchangeCount must build the key
 * alike, which is why both use Key.
 */
#include "api/userdata/CampaignHonoUserExchangeCounter.h"

namespace
{
std::string Key(int campaignId, int memberId, int rewardId)
{
    // The separators keep ids apart: 1 and 23 give "1#23", but 12 and 3 give "12#3".
    return fmt::format("{}#{}#{}", campaignId, memberId, rewardId);
}
} // namespace

void CampaignHonoUserExchangeCounter::Update(const Rows<CampaignHonoUserExchangeCounterModel>& list)
{
    for (const auto& counter : list)
        _data.Set(Key(counter->campaignId, counter->memberId, counter->rewardId), counter);
}

Rows<CampaignHonoUserExchangeCounterModel> CampaignHonoUserExchangeCounter::GetRewardsData(int campaignId,
                                                                                           int memberId) const
{
    Rows<CampaignHonoUserExchangeCounterModel> counters = _data.All();
    // Filters a copy of the list; the store keeps its rows.
    std::erase_if(counters,
                  [=](const auto& one) { return one->campaignId != campaignId || one->memberId != memberId; });
    return counters;
}

int CampaignHonoUserExchangeCounter::GetExchangeCount(int campaignId, int memberId, int rewardId) const
{
    const auto counter = _data.Find(Key(campaignId, memberId, rewardId));
    return counter ? counter->number : 0;
}
