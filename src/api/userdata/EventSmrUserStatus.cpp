/*
 * Works out the seconds left of a flash battle from its stored end.
 */
#include "api/userdata/EventSmrUserStatus.h"

#include "core/corelib/DateTimeUtil.h"
#include "core/util/GameClock.h"
#include "masterdata/DateUtil.h"

std::int64_t EventSmrUserStatus::GetFlashBattleRemainSecond() const
{
    const std::string& end = GetData().battleFlashExpireAt;
    // An empty text is answered before parsing. Test for more than 0, not against -1: a finished
    // battle can be negative too.
    return end.empty() ? -1 : DateTimeUtil::TimeDiffForSecond(GameClock::Now(), DateUtil::StringToDateTime(end));
}
