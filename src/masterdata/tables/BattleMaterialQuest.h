#pragma once

#include "masterdata/BaseMasterDataAccessor.h"

/// A material quest as it is offered during one term.
struct DTOBattleMaterialQuest : BaseDto
{
    int questKind = 0; // the questId of its stages
    int termId = 0;
    std::string name;
    int numberLimit = 0; // clears allowed
    FIELDS(BaseDto, questKind, termId, name, numberLimit)

    bool IsDefaultTerm() const { return termId == 1; }
};

class BattleMaterialQuestMasterAccessor
    : public BaseMasterDataAccessor<DTOBattleMaterialQuest, "/battle/material/quest">
{
};
