/*
 * Feeds the mes battle responses to the player's stores: a start refreshes the battle status, an
 * end adds battle, challenges and points, and a skip updates those three without the status.
 */
#include "api/endpoints/EventMesBattleRequests.h"

void EventMesBattleStartRequest::OnYarboReceiveData()
{
    Store<UserBattleStatus>().Update(GetResultBody().user_battle_status);
}

void EventMesBattleEndRequest::OnYarboReceiveData()
{
    const EventMesBattleEndResponseData& body = GetResultBody();
    Store<EventMesUserBattle>().Update(body.event_mes_user_battle);
    // A list, yet passed without a flag, unlike the krs lists.
    Store<EventMesUserChallenge>().Update(body.event_mes_user_challenge);
    Store<EventMesUserPoint>().Update(body.event_mes_user_point);
    Store<UserBattleStatus>().Update(body.user_battle_status);
}

void EventMesBattleSkipRequest::OnYarboReceiveData()
{
    const EventMesBattleSkipResponseData& body = GetResultBody();
    Store<EventMesUserBattle>().Update(body.event_mes_user_battle);
    Store<EventMesUserChallenge>().Update(body.event_mes_user_challenge);
    Store<EventMesUserPoint>().Update(body.event_mes_user_point);
}
