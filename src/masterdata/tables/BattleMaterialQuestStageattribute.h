#pragma once

#include "masterdata/BaseMasterDataAccessor.h"

/// Its id is the stage's attribute.
struct DTOBattleMaterialQuestStageattribute : BaseDto
{
    std::string name;
    int dayOfWeek = 0;          // when there is more to get; 0 is Sunday
    int multipleDropReward = 0; // how much more, in hundredths
    FIELDS(BaseDto, name, dayOfWeek, multipleDropReward)
};

class BattleMaterialQuestStageattributeMasterAccessor
    : public BaseMasterDataAccessor<DTOBattleMaterialQuestStageattribute, "/battle/material/quest/stageattribute">
{
};
