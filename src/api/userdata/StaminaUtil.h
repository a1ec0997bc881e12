#pragma once

#include "core/corelib/DateTime.h"

/// How the player's stamina recovers with time. Without a player everything is at rest.
struct StaminaUtil
{
    /// Seconds for each point; 0 when stamina does not recover by itself.
    static int GetAutoRecoveryStaminaPerTime();
    /// Up to which it recovers at the player's level.
    static int GetMaxAutoRecoveryStaminaValue();
    /// The moment from which the next point counts.
    static DateTime GetLastStaminaRecoveryTime();

    /// Seconds until the next point and until the maximum. Negative when points are due that nobody has added yet.
    static std::int64_t GetStaminaRecoveryRemainingTime();
    static std::int64_t GetStaminaAllRecoveryRemainingTime();

    /// The points that are due. May go beyond the maximum.
    static int CheckStaminaRecovery();
};
