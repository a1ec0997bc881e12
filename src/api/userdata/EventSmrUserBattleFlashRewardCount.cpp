/*
 * Merges reward counts into one store and reads them back by event, or by event and member. Rows
 * that an update does not name stay as they were.
 */
#include "api/userdata/EventSmrUserBattleFlashRewardCount.h"

void EventSmrUserBattleFlashRewardCount::Update(const Rows<EventSmrUserBattleFlashRewardCountModel>& list)
{
    // Event 3, member 12 and reward 5 give "3#12#5"; without the separators, event 31 with member
    // 2 would get the same key.
    for (const auto& count : list)
        _data.Set(fmt::format("{}#{}#{}", count->eventId, count->memberId, count->rewardId), count);
}

std::map<int, Row<EventSmrUserBattleFlashRewardCountModel>>
EventSmrUserBattleFlashRewardCount::GetByMemberId(int eventId, int memberId) const
{
    std::map<int, Row<EventSmrUserBattleFlashRewardCountModel>> counts;
    // Each reward comes once here, since event and member are fixed and the key holds all three.
    for (const auto& count : All(eventId))
        if (count->memberId == memberId)
            counts[count->rewardId] = count;
    return counts;
}

Rows<EventSmrUserBattleFlashRewardCountModel> EventSmrUserBattleFlashRewardCount::All(int eventId) const
{
    Rows<EventSmrUserBattleFlashRewardCountModel> counts = _data.All();
    std::erase_if(counts, [eventId](const auto& count) { return count->eventId != eventId; });
    return counts;
}
