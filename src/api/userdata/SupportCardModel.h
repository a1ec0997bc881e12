#pragma once

#include "engine/base/Record.h"

/// The card that a battle was supported with.
struct SupportCardModel : Record
{
    int cardId = 0;
    int level = 0;
    int evolve = 0;
    int exceed = 0;
    std::string activeSkillIds;
    int imageId = 0;
    std::string accessories;
    FIELDS(Record, cardId, level, evolve, exceed, activeSkillIds, imageId, accessories)
};
