/*
 * Finds the half-time reward band for a member's rank.
 */
#include "masterdata/tables/EventKrsRewardRankingFirsthalf.h"

#include "masterdata/Rows.h"

DTOEventKrsRewardRankingFirsthalf EventKrsRewardRankingFirsthalfMasterAccessor::FindTarget(int eventId, int memberId,
                                                                                           int rank)
{
    const auto* band = FirstWhere(All(eventId, memberId), [rank](const DTOEventKrsRewardRankingFirsthalf& band)
                                  { return band.rankFrom <= rank && rank <= band.rankTo; });
    // Returns a copy, so callers get no null; they must check for id 0. A band from 11 to 100
    // holds both 11 and 100.
    return band ? *band : DTOEventKrsRewardRankingFirsthalf();
}
