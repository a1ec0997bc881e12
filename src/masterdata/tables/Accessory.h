#pragma once

#include "masterdata/BaseMasterDataAccessor.h"

struct DTOAccessory : BaseDto
{
    std::string name;
    std::string releaseAt;
    int rarity = 0;
    std::string passiveLevelSkillId; // "1-101|20-102": from each level on the skill of that id
    int hpMin = 0;
    int hpMax = 0;
    int attackMin = 0;
    int attackMax = 0;
    int guardMin = 0;
    int guardMax = 0;
    int growthType = 0; // a row of "/accessory/growth"
    std::string comment;
    FIELDS(BaseDto, name, releaseAt, rarity, passiveLevelSkillId, hpMin, hpMax, attackMin, attackMax, guardMin,
           guardMax, growthType, comment)
};

class AccessoryMasterAccessor : public BaseMasterDataAccessor<DTOAccessory, "/accessory">
{
};
