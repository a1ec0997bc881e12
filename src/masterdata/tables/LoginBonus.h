#pragma once

#include "masterdata/BaseMasterDataAccessor.h"

struct DTOLoginBonus : BaseDto
{
    std::string type;
    int priority = 0; // lower first
    std::string name;
    std::string description;
    int isRepeatable = 0;
    int period = 0;            // 1: it is shown
    int displayMemberType = 0; // 1: any current member speaks, 2: the favourite, 3: the row of the day
    int reasonId = 0;
    int isAnimation = 0;
    std::string startAt;
    std::string endAt;
    FIELDS(BaseDto, type, priority, name, description, isRepeatable, period, displayMemberType, reasonId, isAnimation,
           startAt, endAt)
};

class LoginBonusMasterAccessor : public BaseMasterDataAccessor<DTOLoginBonus, "/login/bonus">
{
};
