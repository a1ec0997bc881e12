#pragma once

#include "masterdata/KeyedMasterDataAccessor.h"

/// A prize in a box.
struct DTOEventSmrGachaReward : BaseDto
{
    int settingId = 0; // the box
    std::string rewards;
    int isPickup = 0;
    int isResetItem = 0; // 1: one of those to be drawn before a reset
    int boxCount = 0;    // copies in a full box
    int ascOrder = 0;
    FIELDS(BaseDto, settingId, rewards, isPickup, isResetItem, boxCount, ascOrder)
};

class EventSmrGachaRewardMasterAccessor
    : public KeyedMasterDataAccessor<DTOEventSmrGachaReward, "/event/smr/{0}/gacha/reward">
{
};
