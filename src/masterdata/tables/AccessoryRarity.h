#pragma once

#include "masterdata/BaseMasterDataAccessor.h"

/// Its id is the rarity.
struct DTOAccessoryRarity : BaseDto
{
    std::string name;
    int price = 0; // coins for selling one
    FIELDS(BaseDto, name, price)
};

class AccessoryRarityMasterAccessor : public BaseMasterDataAccessor<DTOAccessoryRarity, "/accessory/rarity">
{
};
