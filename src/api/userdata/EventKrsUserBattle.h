/*
 * Keeps the stages played with a member, for three kinds that share one row shape and one way of
 * indexing by member.
 */
#pragma once

#include "api/userdata/BaseEventModel.h"
#include "api/userdata/BaseLocalData.h"

/// Stages of one kind that were played with a member.
struct EventKrsUserBattleModel : BaseEventModel
{
    std::string userId;
    int memberId = 0;
    std::vector<int> clearBattleIds;
    std::vector<int> playedBattleIds;
    FIELDS(BaseEventModel, userId, memberId, clearBattleIds, playedBattleIds)
};

using EventKrsUserBattleQuestModel = EventKrsUserBattleModel;
using EventKrsUserBattleDateModel = EventKrsUserBattleModel;
using EventKrsUserBattleSpecialdateModel = EventKrsUserBattleModel;

/// By member.
class EventKrsUserBattle : public BaseLocalData<EventKrsUserBattleModel>
{
protected:
    void CreateMapData(const Rows<EventKrsUserBattleModel>& list) override;
};

// A class of its own because the three model names above are aliases of a single type: only the
// class tells one kind's rows from another's.
class EventKrsUserBattleQuest : public EventKrsUserBattle
{
};

class EventKrsUserBattleDate : public EventKrsUserBattle
{
};

class EventKrsUserBattleSpecialdate : public EventKrsUserBattle
{
};
