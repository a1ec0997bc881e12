#pragma once

#include "api/userdata/BaseEventModel.h"
#include "api/userdata/SingleLocalData.h"

struct EventSmrUserStatusModel : BaseEventModel
{
    std::string userId;
    int statusId = 0; // an EventUserStatus
    int bonusPointRate = 0;
    std::vector<int> loginBonusIds;
    std::string receivedLaneClearRewardIds;
    int battleFlashMemberId = 0;
    std::string battleFlashExpireAt; // empty while no flash battle runs
    FIELDS(BaseEventModel, userId, statusId, bonusPointRate, loginBonusIds, receivedLaneClearRewardIds,
           battleFlashMemberId, battleFlashExpireAt)
};

class EventSmrUserStatus : public SingleLocalData<EventSmrUserStatusModel>
{
public:
    /// 0 or less once the flash battle is over; -1 when there was none.
    std::int64_t GetFlashBattleRemainSecond() const;
};
