/*
 * Ties three story calls of the mes event to their bodies: read, release and choice. Each request
 * class names its path, the body it posts and the body that comes back as template arguments, and
 * overrides OnYarboReceiveData as its hook for the answer. Every answer brings the story row and
 * the mes process row, so any of the calls can renew both; the read adds the user status and the
 * choice adds the choice history.
 */
#pragma once

#include "api/client/BaseYarboStandardRequest.h"
#include "api/userdata/EventMesUserStatus.h"
#include "api/userdata/EventMesUserStoryChoiceHistory.h"
#include "api/userdata/EventMesUserStoryProcess.h"
#include "api/userdata/EventUserStory.h"

struct EventMesStoryReadPostData : BaseYarboPostBody
{
    int eventId = 0;
    int storyId = 0;
    bool isCollection = false; // opened from the collection
    int skip = 0;
    int skipPosition = 0;
    std::int64_t playTime = 0;
    // The list names the members one by one, so a new member must be added here as well as
    // declared above.
    FIELDS(BaseYarboPostBody, eventId, storyId, isCollection, skip, skipPosition, playTime)
};

struct EventMesStoryReadResponseData : BaseYarboResponse
{
    EventUserStoryModel event_user_story;
    EventMesUserStoryProcessModel event_mes_user_story_process;
    EventMesUserStatusModel event_mes_user_status;
    FIELDS(BaseYarboResponse, event_user_story, event_mes_user_story_process, event_mes_user_status)
};

class EventMesStoryReadRequest : public BaseYarboStandardRequest<"api/event/mes/story/read", EventMesStoryReadPostData,
                                                                 EventMesStoryReadResponseData>
{
    void OnYarboReceiveData() override;
};

struct EventMesStoryReleasePostData : BaseYarboPostBody
{
    int eventId = 0;
    int storyId = 0;
    FIELDS(BaseYarboPostBody, eventId, storyId)
};

// The read answer without the user status.
struct EventMesStoryReleaseResponseData : BaseYarboResponse
{
    EventMesUserStoryProcessModel event_mes_user_story_process;
    EventUserStoryModel event_user_story;
    FIELDS(BaseYarboResponse, event_mes_user_story_process, event_user_story)
};

class EventMesStoryReleaseRequest
    : public BaseYarboStandardRequest<"api/event/mes/story/release", EventMesStoryReleasePostData,
                                      EventMesStoryReleaseResponseData>
{
    void OnYarboReceiveData() override;
};

// The points travel with the choice: the caller fills heartPoint and hiddenPoint next to choiceId,
// or they go out as 0.
struct EventMesStoryChoicePostData : BaseYarboPostBody
{
    int eventId = 0;
    int storyId = 0;
    int choiceId = 0;
    int heartPoint = 0; // what the choice is worth
    int hiddenPoint = 0;
    FIELDS(BaseYarboPostBody, eventId, storyId, choiceId, heartPoint, hiddenPoint)
};

struct EventMesStoryChoiceResponseData : BaseYarboResponse
{
    EventMesUserStoryProcessModel event_mes_user_story_process;
    // The only Rows member in these answers; the other parts are single models.
    Rows<EventMesUserStoryChoiceHistoryModel> event_mes_user_story_choice_history;
    EventUserStoryModel event_user_story;
    FIELDS(BaseYarboResponse, event_mes_user_story_process, event_mes_user_story_choice_history, event_user_story)
};

class EventMesStoryChoiceRequest
    : public BaseYarboStandardRequest<"api/event/mes/story/choice", EventMesStoryChoicePostData,
                                      EventMesStoryChoiceResponseData>
{
    void OnYarboReceiveData() override;
};
