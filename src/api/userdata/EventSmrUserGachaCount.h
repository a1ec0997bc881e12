#pragma once

#include "api/userdata/BaseEventModel.h"
#include "api/userdata/BaseLocalData.h"

/// How often a reward was drawn from a box.
struct EventSmrUserGachaCountModel : BaseEventModel
{
    std::string userId;
    int settingId = 0;
    int rewardId = 0;
    int number = 0;
    FIELDS(BaseEventModel, userId, settingId, rewardId, number)
};

class EventSmrUserGachaCount : public BaseLocalData<EventSmrUserGachaCountModel>
{
public:
    Rows<EventSmrUserGachaCountModel> GetUserGachaCounts(int settingId) const;

    /// Null when there is none.
    Row<EventSmrUserGachaCountModel> GetUserGachaCount(int settingId, int rewardId) const;

protected:
    void CreateMapData(const Rows<EventSmrUserGachaCountModel>& list) override;
};
