#pragma once

#include "masterdata/BaseMasterDataAccessor.h"
#include "masterdata/tables/SkillEffectSlots.h"

struct DTOCardPassiveskill : SkillEffectSlots<2>
{
    std::string name;
    std::string description;
    int startCondition = 0; // what sets it off
    int conditionValue = 0;
    int skillCount = 0; // how often it may happen; 0: without limit
    FIELDS(SkillEffectSlots, name, description, startCondition, conditionValue, skillCount)
};

class CardPassiveskillMasterAccessor : public BaseMasterDataAccessor<DTOCardPassiveskill, "/card/passiveskill">
{
};
