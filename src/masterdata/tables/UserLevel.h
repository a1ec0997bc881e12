#pragma once

#include "masterdata/BaseMasterDataAccessor.h"

/// Its id is the level.
struct DTOUserLevel : BaseDto
{
    int totalExperience = 0; // from which the level is reached
    int maxStamina = 0;      // up to which it recovers by itself
    FIELDS(BaseDto, totalExperience, maxStamina)
};

class UserLevelMasterAccessor : public BaseMasterDataAccessor<DTOUserLevel, "/user/level">
{
public:
    /// The level that is reached with so much experience; null below the first.
    const DTOUserLevel* GetByExp(int exp);

    /// The last level for every level beyond it; null when the table has no such level. Throws a std::runtime_error
    /// when the table is empty.
    const DTOUserLevel* GetByLevel(int level);

    const DTOUserLevel* GetMaxLevel();
};
