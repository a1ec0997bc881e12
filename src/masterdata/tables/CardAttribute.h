#pragma once

#include "masterdata/BaseMasterDataAccessor.h"

/// Its id is the attribute.
struct DTOCardAttribute : BaseDto
{
    std::string name;
    int type = 0; // 2: offered when a deck is made by itself
    FIELDS(BaseDto, name, type)
};

class CardAttributeMasterAccessor : public BaseMasterDataAccessor<DTOCardAttribute, "/card/attribute">
{
};
