#pragma once

#include "masterdata/BaseMasterDataAccessor.h"

/// Its id is the kind of prize.
struct DTOEventMemoryrankprize : BaseDto
{
    std::string name;
    std::string imageId;
    std::string itemEffect;
    FIELDS(BaseDto, name, imageId, itemEffect)
};

class EventMemoryrankprizeMasterAccessor
    : public BaseMasterDataAccessor<DTOEventMemoryrankprize, "/event/memoryrankprize">
{
};
