/*
 * Stores an event's history: photo and story are single models and need MakeRow, the choices are
 * rows already.
 */
#include "api/endpoints/EventHistoryRequests.h"

void EventHistoryInfoRequest::OnYarboReceiveData()
{
    const EventHistoryInfoResponse& body = GetResultBody();
    Store<EventUserCollectionInfo>().Update(MakeRow(body.event_user_collection_photo));
    Store<EventUserStory>().Update(MakeRow(body.event_user_story));
    Store<EventMesUserStoryChoiceHistory>().Update(body.event_mes_user_story_choice_history);
}
