#pragma once

#include "masterdata/BaseMasterDataAccessor.h"

struct DTOMedal : BaseDto
{
    std::string type;
    std::string name;
    std::string description;
    int upperLimit = 0;
    std::string convertItem; // a reward text: what one medal turns into
    FIELDS(BaseDto, type, name, description, upperLimit, convertItem)
};

class MedalMasterAccessor : public BaseMasterDataAccessor<DTOMedal, "/medal">
{
};
