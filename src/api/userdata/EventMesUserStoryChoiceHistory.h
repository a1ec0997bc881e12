#pragma once

#include "api/userdata/BaseEventModel.h"
#include "api/userdata/RowMap.h"
#include "api/userdata/Store.h"

/// All that the player has ever chosen in a story.
struct EventMesUserStoryChoiceHistoryModel : BaseEventModel
{
    std::string userId;
    int storyId = 0;
    std::vector<int> choiceIds;
    FIELDS(BaseEventModel, userId, storyId, choiceIds)
};

class EventMesUserStoryChoiceHistory
{
public:
    void Update(const Rows<EventMesUserStoryChoiceHistoryModel>& list);

    /// Null when there is none.
    Row<EventMesUserStoryChoiceHistoryModel> Get(int eventId, int storyId) const
    {
        return _data.Find({eventId, storyId});
    }

private:
    RowMap<std::pair<int, int>, EventMesUserStoryChoiceHistoryModel> _data; // by event and story
};
