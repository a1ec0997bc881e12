/*
 * Stores the result of reading, releasing or making a choice in a mes event story. All three
 * refresh the story process and the story record; reading also brings the user status, and a
 * choice its history.
 */
#include "api/endpoints/EventMesStoryRequests.h"

void EventMesStoryReadRequest::OnYarboReceiveData()
{
    const EventMesStoryReadResponseData& body = GetResultBody();
    Store<EventUserStory>().Update(MakeRow(body.event_user_story));
    Store<EventMesUserStoryProcess>().Update(body.event_mes_user_story_process);
    Store<EventMesUserStatus>().Update(body.event_mes_user_status);
}

void EventMesStoryReleaseRequest::OnYarboReceiveData()
{
    const EventMesStoryReleaseResponseData& body = GetResultBody();
    Store<EventMesUserStoryProcess>().Update(body.event_mes_user_story_process);
    Store<EventUserStory>().Update(MakeRow(body.event_user_story));
}

void EventMesStoryChoiceRequest::OnYarboReceiveData()
{
    const EventMesStoryChoiceResponseData& body = GetResultBody();
    Store<EventMesUserStoryProcess>().Update(body.event_mes_user_story_process);
    // Stored together with the process, so the history matches the new choice without another info
    // call.
    Store<EventMesUserStoryChoiceHistory>().Update(body.event_mes_user_story_choice_history);
    Store<EventUserStory>().Update(MakeRow(body.event_user_story));
}
