#include "api/userdata/EventSmrUserStatus.h"

#include "core/corelib/DateTimeUtil.h"
#include "core/util/DateUtil.h"

std::int64_t EventSmrUserStatus::GetFlashBattleRemainSecond() const
{
    const std::string& end = GetData().battleFlashExpireAt;
    return end.empty() ? -1 : DateTimeUtil::TimeDiffForSecond(ServerData::Now(), DateUtil::StringToDateTime(end));
}
