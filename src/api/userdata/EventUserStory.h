#pragma once

#include "api/userdata/BaseEventModel.h"
#include "api/userdata/BaseLocalData.h"

/// The stories of an event that the player has read and may read.
struct EventUserStoryModel : BaseEventModel
{
    std::string userId;
    std::vector<int> readStoryIds;
    std::vector<int> releasedStoryIds;
    FIELDS(BaseEventModel, userId, readStoryIds, releasedStoryIds)
};

/// By event.
class EventUserStory : public BaseLocalData<EventUserStoryModel>
{
public:
    using BaseLocalData::Update;
    void Update(const Row<EventUserStoryModel>& stories);

    bool ExistUnReadStory(int eventId) const;

protected:
    void CreateMapData(const Rows<EventUserStoryModel>& list) override;
};
