#include "api/userdata/StaminaUtil.h"

#include "api/userdata/Store.h"
#include "api/userdata/UserInfo.h"
#include "core/corelib/DateTimeUtil.h"
#include "core/util/GameClock.h"
#include "masterdata/DateUtil.h"
#include "masterdata/Master.h"
#include "masterdata/tables/Stamina.h"
#include "masterdata/tables/UserLevel.h"

namespace
{
constexpr int staminaRow = 1;

// How many points are missing to the maximum; 0 without a player.
int MissingPoints()
{
    const auto user = Store<UserInfo>().user;
    return user ? std::max(StaminaUtil::GetMaxAutoRecoveryStaminaValue() - user->stamina, 0) : 0;
}

std::int64_t SecondsSinceLastRecovery()
{
    return DateTimeUtil::TimeDiffForSecond(StaminaUtil::GetLastStaminaRecoveryTime(), GameClock::Now());
}
} // namespace

int StaminaUtil::GetAutoRecoveryStaminaPerTime()
{
    const int perHour = Master<StaminaMasterAccessor>().Require(staminaRow).recoveryPerHour;
    return perHour == 0 ? 0 : 3600 / perHour;
}

int StaminaUtil::GetMaxAutoRecoveryStaminaValue()
{
    const auto user = Store<UserInfo>().user;
    const DTOUserLevel* level = user ? Master<UserLevelMasterAccessor>().GetByLevel(user->level) : nullptr;
    return level ? level->maxStamina : 0;
}

DateTime StaminaUtil::GetLastStaminaRecoveryTime()
{
    const auto user = Store<UserInfo>().user;
    return user ? DateUtil::StringToDateTime(user->staminaRecoveredAt) : DateTime();
}

std::int64_t StaminaUtil::GetStaminaRecoveryRemainingTime()
{
    return MissingPoints() == 0 ? 0 : GetAutoRecoveryStaminaPerTime() - SecondsSinceLastRecovery();
}

std::int64_t StaminaUtil::GetStaminaAllRecoveryRemainingTime()
{
    const std::int64_t furtherPoints = std::max(MissingPoints() - 1, 0);
    return GetStaminaRecoveryRemainingTime() + furtherPoints * GetAutoRecoveryStaminaPerTime();
}

int StaminaUtil::CheckStaminaRecovery()
{
    if (MissingPoints() == 0 || GetAutoRecoveryStaminaPerTime() == 0)
        return 0;
    return static_cast<int>(SecondsSinceLastRecovery() / GetAutoRecoveryStaminaPerTime());
}
