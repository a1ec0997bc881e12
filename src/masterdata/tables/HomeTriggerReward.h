/*
 * Binds rows that pair a reward text with a reason id and a start and end to the table at
 * "/home/trigger/reward".
 */
#pragma once

#include "masterdata/BaseMasterDataAccessor.h"

struct DTOHomeTriggerReward : BaseDto
{
    std::string rewards;
    std::string description;
    int reasonId = 0;
    std::string startAt;
    std::string endAt;
    FIELDS(BaseDto, rewards, description, reasonId, startAt, endAt)
};

class HomeTriggerRewardMasterAccessor : public BaseMasterDataAccessor<DTOHomeTriggerReward, "/home/trigger/reward">
{
};
