/*
 * Stamps the time at which the challenge popup opened as text, and later compares its calendar
 * date with today's, so 23:59 and 00:01 count as two days.
 */
#include "api/localsave/LocalSaveEventMes.h"

#include "core/util/GameClock.h"
#include "masterdata/DateUtil.h"

void LocalSaveEventMes::SaveChallengePopupOpenTime()
{
    ChallengePopupOpenTime = GameClock::Now().Format();
    Save();
}

bool LocalSaveEventMes::IsOpenForceChallengePopup() const
{
    return !ChallengePopupOpenTime.empty() &&
           DateUtil::StringToDateTime(ChallengePopupOpenTime).Date() == GameClock::Now().Date();
}
