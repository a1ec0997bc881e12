#pragma once

#include "masterdata/BaseMasterDataAccessor.h"

struct DTOBattleMaterialTerm : BaseDto
{
    std::string shortName;
    std::string name;
    std::string termname;
    std::string startAt;
    std::string endAt;
    int priority = 0; // of terms at the same time the highest counts
    FIELDS(BaseDto, shortName, name, termname, startAt, endAt, priority)

    bool IsDefaultTerm() const { return id == 1; }
};

class BattleMaterialTermMasterAccessor : public BaseMasterDataAccessor<DTOBattleMaterialTerm, "/battle/material/term">
{
public:
    /// Null when no term is active.
    const DTOBattleMaterialTerm* GetActiveTerm();
};
