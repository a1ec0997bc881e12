/*
 * Describes active skills: three inherited effect slots, extended by the skill's texts, attribute,
 * rank and movie, with tempelateId choosing how the effects in those slots are carried out.
 */
#pragma once

#include "masterdata/BaseMasterDataAccessor.h"
#include "masterdata/tables/SkillEffectSlots.h"

struct DTOCardActiveskill : SkillEffectSlots<3>
{
    std::string name;
    std::string description;
    int attribute = 0;
    int sp = 0;
    int skillRank = 0;
    int skillMovie = 0;  // 0: none of its own
    int tempelateId = 0; // how the effects are carried out
    FIELDS(SkillEffectSlots, name, description, attribute, sp, skillRank, skillMovie, tempelateId)
};

class CardActiveskillMasterAccessor : public BaseMasterDataAccessor<DTOCardActiveskill, "/card/activeskill">
{
};
