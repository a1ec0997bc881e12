/*
 * Stores the box and its counts after each gacha call of the smr event. Only the info request
 * passes true with the counts; draw and reset pass false.
 */
#include "api/endpoints/EventSmrGachaRequests.h"

void EventSmrGachaInfoRequest::OnYarboReceiveData()
{
    const EventSmrGachaResponseData& body = GetResultBody();
    Store<EventSmrUserGacha>().Update(body.event_smr_user_gacha);
    Store<EventSmrUserGachaCount>().Update(body.event_smr_user_gacha_count, true);
}

// A draw brings no event_smr_user_gacha, so the box in the store stays as it was.
void EventSmrGachaDrawRequest::OnYarboReceiveData()
{
    Store<EventSmrUserGachaCount>().Update(GetResultBody().event_smr_user_gacha_count, false);
}

void EventSmrGachaResetRequest::OnYarboReceiveData()
{
    const EventSmrGachaResponseData& body = GetResultBody();
    Store<EventSmrUserGacha>().Update(body.event_smr_user_gacha);
    Store<EventSmrUserGachaCount>().Update(body.event_smr_user_gacha_count, false);
}
