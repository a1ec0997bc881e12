#pragma once

#include "api/userdata/BaseEventModel.h"
#include "api/userdata/RowMap.h"
#include "api/userdata/Store.h"

/// A member's flash battles that were cleared.
struct EventSmrUserBattleFlashModel : BaseEventModel
{
    std::string userId;
    int memberId = 0;
    std::vector<int> clearBattleIds;
    FIELDS(BaseEventModel, userId, memberId, clearBattleIds)
};

class EventSmrUserBattleFlash
{
public:
    void Update(const Rows<EventSmrUserBattleFlashModel>& list);

    /// Null when there is none.
    Row<EventSmrUserBattleFlashModel> GetByMemberId(int eventId, int memberId) const
    {
        return _data.Find({eventId, memberId});
    }
    Rows<EventSmrUserBattleFlashModel> All(int eventId) const;

private:
    RowMap<std::pair<int, int>, EventSmrUserBattleFlashModel> _data; // by event and member
};
