#pragma once

#include "api/userdata/Store.h"
#include "engine/base/Task.h"

/// For the Prepare of a page that a jump string opens past the event's top. Sends the requests that tell what the
/// player has done in the event, unless the store of his points knows this event already:
///     co_await LoadEventInfoIfUnknown<EventSmrUserPoint, EventSmrUserInfoRequest>(eventId);
template<class UserPoint, class... Requests>
Task<> LoadEventInfoIfUnknown(int eventId)
{
    if (Store<UserPoint>().GetData().eventId == eventId)
        co_return;
    if (!((co_await Requests().Post({.eventId = eventId})).ok && ...))
        throw Cancelled();
}
