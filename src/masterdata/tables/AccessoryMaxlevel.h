#pragma once

#include "masterdata/BaseMasterDataAccessor.h"

/// The highest level of each rarity.
struct DTOAccessoryMaxlevel : BaseDto
{
    int rarity = 0;
    int value = 0;
    FIELDS(BaseDto, rarity, value)
};

/// A rarity that the table lacks throws a std::runtime_error.
class AccessoryMaxlevelMasterAccessor : public BaseMasterDataAccessor<DTOAccessoryMaxlevel, "/accessory/maxlevel">
{
public:
    const DTOAccessoryMaxlevel& GetAccessoryMaxLevelDto(int rarity);
    int GetAccessoryMaxLevel(int rarity) { return GetAccessoryMaxLevelDto(rarity).value; }
};
