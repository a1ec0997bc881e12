/*
 * Stores each row under its event and story; entries not in the list stay.
 */
#include "api/userdata/EventMesUserStoryChoiceHistory.h"

void EventMesUserStoryChoiceHistory::Update(const Rows<EventMesUserStoryChoiceHistoryModel>& list)
{
    for (const auto& history : list)
        _data.Set({history->eventId, history->storyId}, history);
}
