/*
 * Finds the day of a krs event that is running at the game clock's time.
 */
#include "masterdata/tables/EventKrsSchedule.h"

#include "core/util/GameClock.h"
#include "masterdata/DateUtil.h"
#include "masterdata/Rows.h"

DTOEventKrsSchedule EventKrsScheduleMasterAccessor::GetCurrentScheule(int eventId)
{
    const DateTime now = GameClock::Now();
    const DTOEventKrsSchedule* today = FirstWhere(All(eventId), [now](const DTOEventKrsSchedule& day)
                                                  { return DateUtil::IsBetween(day.startAt, day.endAt, now); });
    // The result is a copy, and id 0 marks that no day matched.
    return today ? *today : DTOEventKrsSchedule();
}
