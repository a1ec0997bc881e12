#pragma once

#include "api/userdata/MergedLocalData.h"

/// How many of a campaign's item the player holds.
struct CampaignUserItemModel : Record
{
    std::string userId;
    int campaignId = 0;
    int itemId = 0;
    int number = 0;
    FIELDS(Record, userId, campaignId, itemId, number)
};

class CampaignUserItem : public MergedLocalData<&CampaignUserItemModel::campaignId, &CampaignUserItemModel::itemId>
{
public:
    /// Items are added and replaced, never removed.
    void Update(const Rows<CampaignUserItemModel>& list, bool clear = false);

    /// Null when there is none.
    Row<CampaignUserItemModel> Get(int campaignId, int itemId) const { return map.Find({campaignId, itemId}); }
    int GetNum(int campaignId, int itemId) const;
};

namespace ServerObverver
{
struct CampaignItem
{
    inline static Event<const Rows<CampaignUserItemModel>&> UpdateSubject;
};
} // namespace ServerObverver
