#pragma once

#include "api/userdata/BaseEventModel.h"
#include "api/userdata/SingleLocalData.h"

struct EventMesUserBattleModel : BaseEventModel
{
    std::string userId;
    std::vector<int> clearBattleIds;
    FIELDS(BaseEventModel, userId, clearBattleIds)
};

/// The same for one lane, as the event's quest list sorts them.
using EventMesUserBattleLaneModel = EventMesUserBattleModel;

class EventMesUserBattle : public SingleLocalData<EventMesUserBattleModel>
{
};
