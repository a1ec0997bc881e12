/*
 * Declares the record of what the player won in an event with a member, and a store for it that
 * adds nothing to its SingleLocalData base.
 */
#pragma once

#include "api/userdata/BaseEventModel.h"
#include "api/userdata/SingleLocalData.h"

/// What the player won with the member.
struct EventMiscWinnerModel : BaseEventModel
{
    std::string userId;
    int memberId = 0;
    int ranking = 0;
    int point = 0;
    int winningStatus = 0;
    std::string token;
    FIELDS(BaseEventModel, userId, memberId, ranking, point, winningStatus, token)
};

class EventMiscWinner : public SingleLocalData<EventMiscWinnerModel>
{
};
