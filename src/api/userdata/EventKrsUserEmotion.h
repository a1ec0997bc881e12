#pragma once

#include "api/userdata/BaseEventModel.h"
#include "api/userdata/BaseLocalData.h"

/// What a member feels for the player on a day of the event.
struct EventKrsUserEmotionModel : BaseEventModel
{
    std::string userId;
    int memberId = 0;
    int scheduleId = 0;
    int emotionId = 0;
    int emotionPoint = 0;
    FIELDS(BaseEventModel, userId, memberId, scheduleId, emotionId, emotionPoint)
};

class EventKrsUserEmotion : public BaseLocalData<EventKrsUserEmotionModel>
{
public:
    /// Null when there is none; the second is the row that the present one replaced.
    Row<EventKrsUserEmotionModel> GetUserEmotion(int memberId, int scheduleId, int emotionId) const;
    Row<EventKrsUserEmotionModel> GetPrevUserEmotion(int memberId, int scheduleId, int emotionId) const;

protected:
    void CreateMapData(const Rows<EventKrsUserEmotionModel>& list) override;

private:
    RowMap<std::string, EventKrsUserEmotionModel> _prevData; // outlives complete lists
};
