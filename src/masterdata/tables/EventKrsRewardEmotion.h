#pragma once

#include "masterdata/KeyedMasterDataAccessor.h"

/// A reward for the emotion points of one day.
struct DTOEventKrsRewardEmotion : BaseDto
{
    int scheduleId = 0; // the day
    int emotionPoint = 0;
    std::string rewards; // a single one
    int pickUpFlag = 0;  // 1: shown as the next goal
    FIELDS(BaseDto, scheduleId, emotionPoint, rewards, pickUpFlag)
};

class EventKrsRewardEmotionMasterAccessor
    : public KeyedMasterDataAccessor<DTOEventKrsRewardEmotion, "/event/krs/{0}/reward/emotion/{1}/{2}">
{
public:
    /// What fills a heart on a day. The first emotion's rewards say it for all three.
    int GetHeartMax(int eventId, int memberId, int scheduleId)
    {
        int max = 0;
        for (const DTOEventKrsRewardEmotion& reward : All(eventId, 1, memberId))
            if (reward.scheduleId == scheduleId)
                max = std::max(max, reward.emotionPoint);
        return max;
    }
};
