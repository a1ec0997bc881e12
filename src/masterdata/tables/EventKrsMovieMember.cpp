/*
 * Picks a member's movie for the half of the event that is running.
 */
#include "masterdata/tables/EventKrsMovieMember.h"

#include "masterdata/Master.h"
#include "masterdata/Rows.h"
#include "masterdata/tables/Events.h"

const DTOEventKrsMovieMember* EventKrsMovieMemberMasterAccessor::GetTargetMovie(int eventId, int memberId)
{
    // Any time outside the first half counts as 2, not just the second half.
    const int half = Master<EventsMasterAccessor>().IsFirstHalfPeriod(eventId) ? 1 : 2;
    return FirstWhere(All(eventId), [&](const DTOEventKrsMovieMember& movie)
                      { return movie.memberId == memberId && movie.termCategory == half; });
}
