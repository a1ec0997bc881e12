#pragma once

#include "api/userdata/BaseEventModel.h"
#include "api/userdata/RowMap.h"
#include "api/userdata/Store.h"

/// How often a member's flash battles gave a rare reward.
struct EventSmrUserBattleFlashRewardCountModel : BaseEventModel
{
    std::string userId;
    int memberId = 0;
    int rewardId = 0;
    int number = 0;
    FIELDS(BaseEventModel, userId, memberId, rewardId, number)
};

class EventSmrUserBattleFlashRewardCount
{
public:
    void Update(const Rows<EventSmrUserBattleFlashRewardCountModel>& list);

    /// By reward.
    std::map<int, Row<EventSmrUserBattleFlashRewardCountModel>> GetByMemberId(int eventId, int memberId) const;
    Rows<EventSmrUserBattleFlashRewardCountModel> All(int eventId) const;

private:
    RowMap<std::string, EventSmrUserBattleFlashRewardCountModel> _data; // by event, member and reward
};
