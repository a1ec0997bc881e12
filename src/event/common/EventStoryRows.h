#pragma once

#include <string>
#include <vector>

struct BaseDTOEventStory;

/// A row of an event's story list.
struct EventStoryData
{
    int eventId = 0;
    const BaseDTOEventStory* dtoEventStory = nullptr; // of a header: the first story below it
    bool isHeader = false;
    bool isLock = false;
    bool isRead = false;

    /// The event's stories in their order, with a header wherever another lane or member begins.
    static std::vector<EventStoryData> AllOf(int eventId);

    std::string GetHeaderTitle() const;
};
