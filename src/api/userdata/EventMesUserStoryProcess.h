#pragma once

#include "api/userdata/BaseEventModel.h"
#include "api/userdata/SingleLocalData.h"

/// How far the player is on the chosen lane.
struct EventMesUserStoryProcessModel : BaseEventModel
{
    std::string userId;
    int strategyLaneId = 0;
    int hiddenPoint = 0;
    int heartPoint = 0;
    std::vector<int> choiceIds;
    std::vector<int> readStoryIds;
    std::vector<int> releaseStoryIds;
    FIELDS(BaseEventModel, userId, strategyLaneId, hiddenPoint, heartPoint, choiceIds, readStoryIds, releaseStoryIds)
};

class EventMesUserStoryProcess : public SingleLocalData<EventMesUserStoryProcessModel>
{
public:
    /// Answers may leave the record out: it has no player id then and is passed over.
    void Update(EventMesUserStoryProcessModel model)
    {
        if (!model.userId.empty())
            SingleLocalData::Update(std::move(model));
    }
};
