#pragma once

#include "api/userdata/BaseEventModel.h"
#include "api/userdata/SingleLocalData.h"

struct EventMesUserBattleModel : BaseEventModel
{
    std::string userId;
    std::vector<int> clearBattleIds;
    FIELDS(BaseEventModel, userId, clearBattleIds)
};

class EventMesUserBattle : public SingleLocalData<EventMesUserBattleModel>
{
};
