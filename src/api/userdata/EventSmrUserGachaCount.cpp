/*
 * Files the draw counts under an identity made of box and reward, and reads them back for a whole
 * box or a single reward.
 */
#include "api/userdata/EventSmrUserGachaCount.h"

void EventSmrUserGachaCount::CreateMapData(const Rows<EventSmrUserGachaCountModel>& list)
{
    for (const auto& count : list)
        AddDataMap(Identity(count->settingId, count->rewardId), count);
}

Rows<EventSmrUserGachaCountModel> EventSmrUserGachaCount::GetUserGachaCounts(int settingId) const
{
    Rows<EventSmrUserGachaCountModel> counts = All();
    std::erase_if(counts, [settingId](const auto& count) { return count->settingId != settingId; });
    return counts;
}

Row<EventSmrUserGachaCountModel> EventSmrUserGachaCount::GetUserGachaCount(int settingId, int rewardId) const
{
    // Has to build the identity as CreateMapData does, box first, or the row is not found.
    return GetById(Identity(settingId, rewardId));
}
