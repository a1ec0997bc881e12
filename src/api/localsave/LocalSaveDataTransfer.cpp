/*
 * Stores the transfer account and the time from which another password reset is allowed.
 */
#include "api/localsave/LocalSaveDataTransfer.h"

#include "core/util/GameClock.h"
#include "core/util/StringUtil.h"
#include "masterdata/Constant.h"
#include "masterdata/DateUtil.h"

void LocalSaveDataTransfer::SetData(DataTransferUserInfo dataTransferUserInfo)
{
    email = std::move(dataTransferUserInfo.email);
    password = std::move(dataTransferUserInfo.password);
    Save();
}

void LocalSaveDataTransfer::SetNextResetTime()
{
    // Kept as text that GetNextResetTime parses back, so Format and StringToDateTime must agree.
    nextResetTime = GameClock::Now().AddSeconds(Constant::DATA_TRANSTER_RESET_PASSWORD_TIME_LIMIT()).Format();
    Save();
}

bool LocalSaveDataTransfer::CanReset() const
{
    // The stored moment itself already counts. With no time stored, the zero date lies before now
    // and a reset is allowed.
    return GetNextResetTime() <= GameClock::Now();
}

DateTime LocalSaveDataTransfer::GetNextResetTime() const
{
    return StringUtil::IsBlank(nextResetTime) ? DateTime() : DateUtil::StringToDateTime(nextResetTime);
}
