/*
 * Keeps a member's emotions by day and emotion id, each with the row it replaced, so that a change
 * can be shown from before to after.
 */
#include "api/userdata/EventKrsUserEmotion.h"

void EventKrsUserEmotion::CreateMapData(const Rows<EventKrsUserEmotionModel>& list)
{
    for (const auto& emotion : list)
    {
        const std::string id = Identity(emotion->memberId, emotion->scheduleId, emotion->emotionId);
        // Has to run before AddDataMap puts the new row under the same id. Points of 10, 20 and
        // then 30 leave 20 here.
        if (const auto replaced = GetById(id))
            _prevData.Set(id, replaced);
        AddDataMap(id, emotion);
    }
}

Row<EventKrsUserEmotionModel> EventKrsUserEmotion::GetUserEmotion(int memberId, int scheduleId, int emotionId) const
{
    return GetById(Identity(memberId, scheduleId, emotionId));
}

Row<EventKrsUserEmotionModel> EventKrsUserEmotion::GetPrevUserEmotion(int memberId, int scheduleId, int emotionId) const
{
    return _prevData.Find(Identity(memberId, scheduleId, emotionId));
}
