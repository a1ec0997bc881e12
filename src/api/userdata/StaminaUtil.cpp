/*
 * Works out stamina recovery from the stored player, the master tables and the game clock, read
 * afresh on each call. Due points are only counted here; the player's record stays as it is. Both
 * waiting times start from MissingPoints, so a full player waits 0 seconds, and so does the case
 * without a player.
 */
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
    // Stamina above the maximum misses nothing either: 120 of 100 gives 0, not -20.
    return user ? std::max(StaminaUtil::GetMaxAutoRecoveryStaminaValue() - user->stamina, 0) : 0;
}

std::int64_t SecondsSinceLastRecovery()
{
    return DateTimeUtil::TimeDiffForSecond(StaminaUtil::GetLastStaminaRecoveryTime(), GameClock::Now());
}

/// Cut to whole seconds only at the end, since the game's clock has fractions.
std::int64_t SecondsUntilRecovered(std::int64_t points)
{
    if (points == 0)
        return 0;
    // With 300 seconds a point, 3 points missing and the last recovery 100 seconds ago, the wait
    // is 900 - 100 = 800 seconds.
    const DateTime recovered =
        StaminaUtil::GetLastStaminaRecoveryTime().AddSeconds(points * StaminaUtil::GetAutoRecoveryStaminaPerTime());
    return DateTimeUtil::TimeDiffForSecond(GameClock::Now(), recovered);
}
} // namespace

int StaminaUtil::GetAutoRecoveryStaminaPerTime()
{
    const int perHour = Master<StaminaMasterAccessor>().Require(staminaRow).recoveryPerHour;
    // Whole seconds, the rest dropped: 7 points an hour give 514.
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
    // Asks for one point at most, and for none when stamina is full.
    return SecondsUntilRecovered(std::min(MissingPoints(), 1));
}

std::int64_t StaminaUtil::GetStaminaAllRecoveryRemainingTime()
{
    return SecondsUntilRecovered(MissingPoints());
}

int StaminaUtil::CheckStaminaRecovery()
{
    // The second test also keeps the division below from a zero divisor.
    if (MissingPoints() == 0 || GetAutoRecoveryStaminaPerTime() == 0)
        return 0;
    return static_cast<int>(SecondsSinceLastRecovery() / GetAutoRecoveryStaminaPerTime());
}
