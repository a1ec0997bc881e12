#include "api/localsave/LocalSaveDataTransfer.h"

#include "core/util/GameClock.h"
#include "core/util/StringUtil.h"
#include "masterdata/DateUtil.h"
#include "masterdata/Master.h"
#include "masterdata/tables/Constant.h"

namespace
{
constexpr int resetTimeLimitConstant = 5;
}

void LocalSaveDataTransfer::SetData(DataTransferUserInfo dataTransferUserInfo)
{
    email = std::move(dataTransferUserInfo.email);
    password = std::move(dataTransferUserInfo.password);
    Save();
}

void LocalSaveDataTransfer::SetNextResetTime()
{
    const int seconds = Master<ConstantMasterAccessor>().GetIntValue(resetTimeLimitConstant);
    nextResetTime = GameClock::Now().AddSeconds(seconds).Format();
    Save();
}

bool LocalSaveDataTransfer::CanReset() const
{
    return GetNextResetTime() <= GameClock::Now();
}

DateTime LocalSaveDataTransfer::GetNextResetTime() const
{
    return StringUtil::IsBlank(nextResetTime) ? DateTime() : DateUtil::StringToDateTime(nextResetTime);
}
