/*
 * Finds the limited challenge term that is running at the game clock's time.
 */
#include "masterdata/tables/ChallengeLimitedTerm.h"

#include "core/util/GameClock.h"
#include "masterdata/DateUtil.h"
#include "masterdata/Rows.h"

const DTOChallengeLimitedTerm* ChallengeLimitedTermMasterAccessor::GetCurrentTerm()
{
    // Read once, so that all rows are compared with the same moment.
    const DateTime now = GameClock::Now();
    return FirstWhere(All(), [now](const DTOChallengeLimitedTerm& term)
                      { return DateUtil::IsBetween(term.startAt, term.endAt, now); });
}
