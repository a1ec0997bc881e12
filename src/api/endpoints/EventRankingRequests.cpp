/*
 * The ranking answers share one shape, so each handler only picks the store for the lines: the krs
 * requests fill EventKrsRankingUser, while mes and smr share EventRankingUser.
 */
#include "api/endpoints/EventRankingRequests.h"

namespace
{
// The reference to EventRankingUser lets one function fill either store. The player's own place
// goes to the same EventRankingMyself store whichever event it came from.
void TakeOver(const EventRankingResponse& body, EventRankingUser& users)
{
    users.Update(body.event_ranking_user, true);
    Store<EventRankingMyself>().Update(body.event_ranking_myself);
}
} // namespace

void EventKrsRankingMySelfRequest::OnYarboReceiveData()
{
    TakeOver(GetResultBody(), Store<EventKrsRankingUser>());
}

void EventKrsRankingRangeRequest::OnYarboReceiveData()
{
    TakeOver(GetResultBody(), Store<EventKrsRankingUser>());
}

void EventMesRankingMySelfRequest::OnYarboReceiveData()
{
    TakeOver(GetResultBody(), Store<EventRankingUser>());
}

void EventMesRankingRangeRequest::OnYarboReceiveData()
{
    TakeOver(GetResultBody(), Store<EventRankingUser>());
}

void EventSmrRankingMySelfRequest::OnYarboReceiveData()
{
    TakeOver(GetResultBody(), Store<EventRankingUser>());
}

void EventSmrRankingRangeRequest::OnYarboReceiveData()
{
    TakeOver(GetResultBody(), Store<EventRankingUser>());
}
