/*
 * Passes the duo chance rows, and after a progress call the relationship rows too, from a received
 * body to their stores.
 */
#include "api/endpoints/EventKrsDuoChanceRequests.h"

void EventKrsDuoChanceStartRequest::OnYarboReceiveData()
{
    // The flag is false here but true in EventKrsUserInfoRequest, which updates the same store.
    Store<EventKrsUserDuoChance>().Update(GetResultBody().event_krs_user_duo_chance, false);
}

void EventKrsDuoChanceProgressRequest::OnYarboReceiveData()
{
    const EventKrsDuoChanceProgressResponseData& body = GetResultBody();
    Store<EventKrsUserDuoChance>().Update(body.event_krs_user_duo_chance, false);
    Store<EventKrsUserRelationship>().Update(body.event_krs_user_relationship, false);
}

void EventKrsDuoChanceHistoryRequest::OnYarboReceiveData()
{
    Store<EventKrsUserDuoChance>().Update(GetResultBody().event_krs_user_duo_chance, false);
}
