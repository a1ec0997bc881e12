/*
 * Tells whether the game clock now stands between an event's startAt and its
 * firstHalfBattleGraceAt.
 */
#include "masterdata/tables/Events.h"

#include "core/util/GameClock.h"
#include "masterdata/DateUtil.h"

bool EventsMasterAccessor::IsFirstHalfPeriod(int eventId)
{
    const DTOEvents& event = Require(eventId);
    return DateUtil::IsBetween(event.startAt, event.firstHalfBattleGraceAt, GameClock::Now());
}
