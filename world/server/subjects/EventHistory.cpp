#include "api/endpoints/EventHistoryRequests.h"
#include "world/server/Handler.h"
#include "world/server/shared/Events.h"
#include "world/server/subjects/Story.h"

namespace server::eventHistory
{
namespace
{

/// The album asks for it long after the event.
void TellHistory(Call& call, const EventPostData& post)
{
    const int eventId = Known<EventsMasterAccessor>(post.eventId).id;
    call.EventState<EventStories>(eventId);
    call.EventState<EventPhotos>(eventId);
    call.EventState<EventChoices>(eventId);
}

/// points EVENT POINTS [MEMBER]: he earns so many more, with their rewards
void PreparePoints(Call& call, Words& words)
{
    const int eventId = Known<EventsMasterAccessor>(words.Number()).id;
    const int points = words.Number();
    AddPoints(call, eventId, words.NumberOr(0), points);
}

/// photos EVENT PHOTO...: they are his, in this order
void PreparePhotos(Call& call, Words& words)
{
    EventPhotos& photos = call.EventState<EventPhotos>(Known<EventsMasterAccessor>(words.Number()).id);
    while (words.More())
        AddOnce(photos.event_user_collection_photo.collectionPhotoIds, words.Number());
}

const Subject subject({
    .endpoints = {Handles<EventHistoryInfoRequest>(TellHistory)},
    .lines = {{"points", PreparePoints}, {"photos", PreparePhotos}},
});

} // namespace
} // namespace server::eventHistory
