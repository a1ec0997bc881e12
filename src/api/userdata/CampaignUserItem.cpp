/*
 * Merges campaign item rows into the store and only then tells the subscribers, who thus find the
 * new numbers there.
 */
#include "api/userdata/CampaignUserItem.h"

void CampaignUserItem::Update(const Rows<CampaignUserItemModel>& list, bool /*clear*/)
{
    if (list.empty())
        return;
    MergedLocalData::Update(list);
    ServerObverver::CampaignItem::UpdateSubject.Publish(list);
}

int CampaignUserItem::GetNum(int campaignId, int itemId) const
{
    const auto item = Get(campaignId, itemId);
    return item ? item->number : 0;
}
