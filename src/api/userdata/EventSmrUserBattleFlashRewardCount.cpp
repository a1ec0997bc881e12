#include "api/userdata/EventSmrUserBattleFlashRewardCount.h"

void EventSmrUserBattleFlashRewardCount::Update(const Rows<EventSmrUserBattleFlashRewardCountModel>& list)
{
    for (const auto& count : list)
        _data.Set(fmt::format("{}#{}#{}", count->eventId, count->memberId, count->rewardId), count);
}

Rows<EventSmrUserBattleFlashRewardCountModel> EventSmrUserBattleFlashRewardCount::GetByMemberId(int eventId,
                                                                                                int memberId) const
{
    Rows<EventSmrUserBattleFlashRewardCountModel> counts = All(eventId);
    std::erase_if(counts, [memberId](const auto& count) { return count->memberId != memberId; });
    return counts;
}

Rows<EventSmrUserBattleFlashRewardCountModel> EventSmrUserBattleFlashRewardCount::All(int eventId) const
{
    Rows<EventSmrUserBattleFlashRewardCountModel> counts = _data.All();
    std::erase_if(counts, [eventId](const auto& count) { return count->eventId != eventId; });
    return counts;
}
