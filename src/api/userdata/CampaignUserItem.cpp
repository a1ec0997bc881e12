#include "api/userdata/CampaignUserItem.h"

void CampaignUserItem::Update(const Rows<CampaignUserItemModel>& list, bool /*clear*/)
{
    if (list.empty())
        return;
    for (const auto& item : list)
        _data.Set({item->campaignId, item->itemId}, item);
    ServerObverver::CampaignItem::UpdateSubject.Publish(list);
}

int CampaignUserItem::GetNum(int campaignId, int itemId) const
{
    const auto item = Get(campaignId, itemId);
    return item ? item->number : 0;
}
