/*
 * Keeps the player's progress by event and lane, one row for each pair. An update replaces the
 * whole row, so its gauge and both battle lists have to be complete.
 */
#pragma once

#include "api/userdata/BaseEventModel.h"
#include "api/userdata/MergedLocalData.h"

/// How far the player is on a lane.
struct EventSmrUserBattleLaneModel : BaseEventModel
{
    std::string userId;
    int laneId = 0;
    int storyGaugeExperience = 0;
    std::vector<int> clearBattleIds;
    std::vector<int> playedBattleIds;
    FIELDS(BaseEventModel, userId, laneId, storyGaugeExperience, clearBattleIds, playedBattleIds)
};

class EventSmrUserBattleLane
    : public MergedLocalData<&EventSmrUserBattleLaneModel::eventId, &EventSmrUserBattleLaneModel::laneId>
{
public:
    /// Null when there is none.
    Row<EventSmrUserBattleLaneModel> GetByLaneId(int eventId, int laneId) const { return map.Find({eventId, laneId}); }
    // The rows keep the order in which their lanes first came, as the filter does not sort.
    Rows<EventSmrUserBattleLaneModel> All(int eventId) const;
};
