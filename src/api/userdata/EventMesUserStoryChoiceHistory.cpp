#include "api/userdata/EventMesUserStoryChoiceHistory.h"

void EventMesUserStoryChoiceHistory::Update(const Rows<EventMesUserStoryChoiceHistoryModel>& list)
{
    for (const auto& history : list)
        if (!Get(history->eventId, history->storyId))
            _data.Set({history->eventId, history->storyId}, history);
}
