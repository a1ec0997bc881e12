/*
 * Offers the card level table's rows by experience or by level, through the lookups of the shared
 * level accessor.
 */
#pragma once

#include "masterdata/tables/BaseLevel.h"

/// One row a level, without gaps.
struct DTOCardLevel : BaseDTOLevel
{
};

class CardLevelMasterAccessor : public LevelMasterAccessor<DTOCardLevel, "/card/level">
{
public:
    const DTOCardLevel* GetByCardExp(int exp) { return GetByExp(exp); }
    const DTOCardLevel* GetByCardLevel(int level) { return GetByLevel(level); }
};
