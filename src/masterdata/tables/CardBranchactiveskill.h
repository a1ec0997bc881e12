#pragma once

#include "masterdata/BaseMasterDataAccessor.h"
#include "masterdata/tables/SkillEffectSlots.h"

/// One of the two ways in which a branch skill can go.
struct DTOCardBranchactiveskill : SkillEffectSlots<3>
{
    int attribute = 0;
    int skillRank = 0;
    int skillMovie = 0;  // 0: none of its own
    int tempelateId = 0; // how the effects are carried out
    FIELDS(SkillEffectSlots, attribute, skillRank, skillMovie, tempelateId)
};

class CardBranchactiveskillMasterAccessor
    : public BaseMasterDataAccessor<DTOCardBranchactiveskill, "/card/branchactiveskill">
{
};
