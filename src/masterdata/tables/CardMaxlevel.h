#pragma once

#include "masterdata/BaseMasterDataAccessor.h"

/// The highest level of each rarity and step of level-limit openings. The rows of a rarity stand by rising step.
struct DTOCardMaxlevel : BaseDto
{
    int rarity = 0;
    int exceedStep = 0; // 0: before any opening
    int value = 0;
    FIELDS(BaseDto, rarity, exceedStep, value)
};

/// A rarity or step that the table lacks throws a std::runtime_error.
class CardMaxlevelMasterAccessor : public BaseMasterDataAccessor<DTOCardMaxlevel, "/card/maxlevel">
{
public:
    /// Once all its level limits are open.
    const DTOCardMaxlevel& GetCardMaxLevelDto(int rarity);
    int GetCardMaxLevel(int rarity) { return GetCardMaxLevelDto(rarity).value; }

    int GetCardMaxLevel(int rarity, int exceedStep);
};
