/*
 * Describes the request for a player's history in one event. A single call brings the collection,
 * the story progress and the choices made in message stories, and the handler files each in its
 * own store.
 */
#pragma once

#include "api/client/BaseYarboStandardRequest.h"
#include "api/endpoints/EventPostData.h"
#include "api/userdata/EventMesUserStoryChoiceHistory.h"
#include "api/userdata/EventUserCollectionInfo.h"
#include "api/userdata/EventUserStory.h"

struct EventHistoryInfoResponse : BaseYarboResponse
{
    // Its store is EventUserCollectionInfo, so the field and the store go by different names.
    EventUserCollectionPhotoModel event_user_collection_photo;
    EventUserStoryModel event_user_story;
    Rows<EventMesUserStoryChoiceHistoryModel> event_mes_user_story_choice_history;
    FIELDS(BaseYarboResponse, event_user_collection_photo, event_user_story, event_mes_user_story_choice_history)
};

/// What the player collected and read in an event that may be over.
class EventHistoryInfoRequest
    : public BaseYarboStandardRequest<"api/event/history/info", EventPostData, EventHistoryInfoResponse>
{
    void OnYarboReceiveData() override;
};
