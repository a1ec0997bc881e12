/*
 * Stores what the mes event's check, info, lane choice and challenge calls return. Check and info
 * both refresh the user status and ranking, and a lane choice refreshes the status and the story
 * process.
 */
#include "api/endpoints/EventMesRequests.h"

#include "api/localsave/LocalSaveEventMes.h"

void EventMesUserCheckRequest::OnYarboReceiveData()
{
    const EventMesUserCheckResponseData& body = GetResultBody();
    Store<EventMesUserStatus>().Update(body.event_mes_user_status);
    Store<EventRankingMyself>().Update(body.event_ranking_myself);
    // Wrapped because the store takes rows while the response brings a single story record.
    Store<EventUserStory>().Update(MakeRow(body.event_user_story));
}

void EventMesUserInfoRequest::OnYarboReceiveData()
{
    const EventMesUserInfoResponse& body = GetResultBody();
    Store<EventMesUserBattle>().Update(body.event_mes_user_battle);
    Store<EventMesUserStoryProcess>().Update(body.event_mes_user_story_process);
    Store<EventMesUserStoryChoiceHistory>().Update(body.event_mes_user_story_choice_history);
    Store<EventMesUserChallenge>().Update(body.event_mes_user_challenge);
    Store<EventMesUserPoint>().Update(body.event_mes_user_point);
    Store<EventMesUserStatus>().Update(body.event_mes_user_status);
    Store<EventRankingMyself>().Update(body.event_ranking_myself);
}

void EventMesLaneChoiceRequest::OnYarboReceiveData()
{
    const EventMesLaneChoiceResponseData& body = GetResultBody();
    Store<EventMesUserStoryProcess>().Update(body.event_mes_user_story_process);
    Store<EventMesUserStatus>().Update(body.event_mes_user_status);
    // A lane choice also clears this locally saved flag, which no response field carries. Without
    // the call, a flag set before the choice would remain set after it.
    LocalSaveEventMes::Instance().ResetSawLastChapterUnlockDirectionFlag();
}

void EventMesChallengeReceiveRequest::OnYarboReceiveData()
{
    Store<EventMesUserChallenge>().Update(GetResultBody().event_mes_user_challenge);
}
