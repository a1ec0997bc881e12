#pragma once

#include "api/userdata/BaseEventModel.h"
#include "api/userdata/SingleLocalData.h"

struct EventKrsUserStatusModel : BaseEventModel
{
    std::string userId;
    int statusId = 0; // an EventUserStatus
    std::vector<int> loginBonusIds;
    int favoriteMemberId = 0;     // whom the player courts
    bool isDestinyChoice = false; // made
    bool isConfirmResult = false; // the player has seen the result
    FIELDS(BaseEventModel, userId, statusId, loginBonusIds, favoriteMemberId, isDestinyChoice, isConfirmResult)
};

class EventKrsUserStatus : public SingleLocalData<EventKrsUserStatusModel>
{
public:
    /// Whether the event is over for the player.
    bool IsEnd() const;
    bool IsResultConfirm() const { return GetData().isConfirmResult; }
    bool IsDestinyChoice() const { return GetData().isDestinyChoice; }
};
