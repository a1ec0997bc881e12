/*
 * Tracks how long a member's special date still runs, and remembers which ones were seen running
 * so that their end can be reported once. The remaining time is worked out from the game clock at
 * each call.
 */
#include "api/userdata/EventKrsUserMember.h"

#include "core/corelib/DateTimeUtil.h"
#include "core/util/GameClock.h"
#include "masterdata/DateUtil.h"
#include "masterdata/tables/Message.h"

void EventKrsUserMember::CreateMapData(const Rows<EventKrsUserMemberModel>& list)
{
    for (const auto& member : list)
    {
        AddDataMap(std::to_string(member->memberId), member);
        AddMasterIdMap(member->memberId, member);
        // Comes after AddMasterIdMap, since the check finds the member's row through that map.
        if (IsSpecialDateProcessing(member->memberId))
            _specialDateStatus.insert(member->memberId);
    }
}

std::int64_t EventKrsUserMember::GetSpecialDateRemainSecond(int memberId) const
{
    const auto member = GetByMasterId(memberId);
    if (!member || member->specialdateExpireAt.empty())
        return -1;
    return DateTimeUtil::TimeDiffForSecond(GameClock::Now(), DateUtil::StringToDateTime(member->specialdateExpireAt));
}

bool EventKrsUserMember::CheckSpecialDateStatusReset(int memberId)
{
    // The mark is erased only once the date no longer runs. The first call after the end erases it
    // and returns true, the next finds nothing to erase.
    return !IsSpecialDateProcessing(memberId) && _specialDateStatus.erase(memberId) > 0;
}

bool EventKrsUserMember::SpecialDateEndAndGotoEventTop(int eventId, int memberId)
{
    // Drops the mark, so that the end announced here is not reported again by a later check.
    CheckSpecialDateStatusReset(memberId);
    if (IsSpecialDateProcessing(memberId))
        return false;
    Messages<SpecialDateEndNotice>().Publish({eventId, Message(Msg::EVENT_SPECIAL_DATE_END)});
    return true;
}
