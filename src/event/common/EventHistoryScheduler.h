#pragma once

#include "api/endpoints/EventHistoryRequests.h"
#include "masterdata/Master.h"
#include "masterdata/tables/Events.h"
#include "shell/page/PageScheduler.h"

/// Of a page that shows what the player has read and collected in an event, which may be long over.
template<class Context, const char* const& layout>
class EventHistoryScheduler : public PageScheduler<Context, layout>
{
    Task<> Prepare() override
    {
        const int eventId = this->GetContext().eventId;
        if (!Master<EventsMasterAccessor>().IsExistsId(eventId))
            this->Refuse("there is no such event");
        if (!(co_await EventHistoryInfoRequest().Post({.eventId = eventId})).ok)
            this->Refuse("the server has not told its history");
    }
};
