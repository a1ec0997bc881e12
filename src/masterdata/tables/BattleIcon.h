#pragma once

#include "masterdata/BaseMasterDataAccessor.h"

/// Its id is the code of a status condition.
struct DTOBattleIcon : BaseDto
{
    int image = 0;
    std::string text;
    FIELDS(BaseDto, image, text)
};

class BattleIconMasterAccessor : public BaseMasterDataAccessor<DTOBattleIcon, "/battle/icon">
{
};
