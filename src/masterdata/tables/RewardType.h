#pragma once

#include "masterdata/BaseMasterDataAccessor.h"

/// Its id is the first number in reward texts.
struct DTORewardType : BaseDto
{
    std::string type;
    std::string name;
    FIELDS(BaseDto, type, name)
};

class RewardTypeMasterAccessor : public BaseMasterDataAccessor<DTORewardType, "/reward/type">
{
};
