/*
 * Keeps the cleared flash battles by event and member. A row that comes again for the same pair
 * replaces the former one whole; its clearBattleIds are not joined with the earlier ones.
 */
#pragma once

#include "api/userdata/BaseEventModel.h"
#include "api/userdata/MergedLocalData.h"

/// A member's flash battles that were cleared.
struct EventSmrUserBattleFlashModel : BaseEventModel
{
    std::string userId;
    int memberId = 0;
    std::vector<int> clearBattleIds;
    FIELDS(BaseEventModel, userId, memberId, clearBattleIds)
};

// The order of the members sets the order in the key: lookups pass the event first, and swapped
// ints would still compile.
class EventSmrUserBattleFlash
    : public MergedLocalData<&EventSmrUserBattleFlashModel::eventId, &EventSmrUserBattleFlashModel::memberId>
{
public:
    /// Null when there is none.
    Row<EventSmrUserBattleFlashModel> GetByMemberId(int eventId, int memberId) const
    {
        return map.Find({eventId, memberId});
    }
    Rows<EventSmrUserBattleFlashModel> All(int eventId) const;
};
