#pragma once

#include "api/userdata/Row.h"
#include "api/userdata/Store.h"

/// An episode of the main story that the player may read.
struct StoryReleaseModel : Record
{
    int storyPartId = 0;
    int storyChapterId = 0;
    int storyEpisodeId = 0;
    FIELDS(Record, storyPartId, storyChapterId, storyEpisodeId)
};

class StoryRelease
{
public:
    /// A list that is not empty takes the place of the former one.
    void Update(Rows<StoryReleaseModel> list, bool clear)
    {
        if (clear || !list.empty())
            _storyRelease = std::move(list);
    }
    const Rows<StoryReleaseModel>& All() const { return _storyRelease; }

private:
    Rows<StoryReleaseModel> _storyRelease;
};
