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
};
