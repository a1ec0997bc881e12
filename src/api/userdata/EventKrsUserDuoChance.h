#pragma once

#include "api/userdata/BaseEventModel.h"
#include "api/userdata/BaseLocalData.h"

/// A talk with a member on a day of the event, in which the choices earn points.
struct EventKrsUserDuoChanceModel : BaseEventModel
{
    std::string userId;
    int memberId = 0;
    int scheduleId = 0;
    std::vector<int> choiceEffectIds; // chosen so far
    int status = 0;
    int clearRank = 0;
    FIELDS(BaseEventModel, userId, memberId, scheduleId, choiceEffectIds, status, clearRank)
};

class EventKrsUserDuoChance : public BaseLocalData<EventKrsUserDuoChanceModel>
{
public:
    /// Null when there is none.
    Row<EventKrsUserDuoChanceModel> Get(int memberId, int scheduleId) const;
    Rows<EventKrsUserDuoChanceModel> GetUserDuoChances(int memberId) const;

    bool IsEveryChoiceSelected(int eventId, int memberId, int scheduleId) const;

    /// What the choices so far are worth together.
    int GetCurrentPoint(int eventId, int memberId, int scheduleId) const;

    /// Whether today's is open to the player and not ended yet.
    bool IsDuoChanceProcessing(int eventId, int memberId) const;

protected:
    void CreateMapData(const Rows<EventKrsUserDuoChanceModel>& list) override;
};
