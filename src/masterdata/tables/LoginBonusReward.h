#pragma once

#include "masterdata/KeyedMasterDataAccessor.h"

/// Its id is the day, from 1.
struct DTOLoginBonusReward : BaseDto
{
    std::string rewards; // up to the first ":"
    std::string name;
    int isPickup = 0;
    FIELDS(BaseDto, rewards, name, isPickup)
};

class LoginBonusRewardMasterAccessor : public KeyedMasterDataAccessor<DTOLoginBonusReward, "/login/bonus/reward/{0}">
{
};
