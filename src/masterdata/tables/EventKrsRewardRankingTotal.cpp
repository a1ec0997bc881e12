/*
 * Finds the final reward band for a member's rank. With bands 1 to 1 and 2 to 10, rank 10 gets the
 * second.
 */
#include "masterdata/tables/EventKrsRewardRankingTotal.h"

#include "masterdata/Rows.h"

const DTOEventKrsRewardRankingTotal* EventKrsRewardRankingTotalMasterAccessor::GetByRank(int eventId, int memberId,
                                                                                         int rank)
{
    return FirstWhere(All(eventId, memberId), [rank](const DTOEventKrsRewardRankingTotal& band)
                      { return band.rankFrom <= rank && rank <= band.rankTo; });
}
