/*
 * Files each event's stories under its id, as text and as a number, and tells whether a released
 * one is still unread.
 */
#include "api/userdata/EventUserStory.h"

void EventUserStory::Update(const Row<EventUserStoryModel>& stories)
{
    AddDataMap(std::to_string(stories->eventId), stories);
    AddMasterIdMap(stories->eventId, stories);
}

void EventUserStory::CreateMapData(const Rows<EventUserStoryModel>& list)
{
    for (const auto& stories : list)
        Update(stories);
}

bool EventUserStory::ExistUnReadStory(int eventId) const
{
    const auto stories = GetByMasterId(eventId);
    // Released 1, 2, 3 with read 1, 3 gives true because of 2. An event without a row gives false.
    return stories && std::ranges::any_of(stories->releasedStoryIds, [&stories](int id)
                                          { return std::ranges::count(stories->readStoryIds, id) == 0; });
}
