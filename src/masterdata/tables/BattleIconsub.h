#pragma once

#include "masterdata/BaseMasterDataAccessor.h"

/// The text for the second placeholder of a status description.
struct DTOBattleIconsub : BaseDto
{
    std::string text;
    FIELDS(BaseDto, text)
};

class BattleIconsubMasterAccessor : public BaseMasterDataAccessor<DTOBattleIconsub, "/battle/iconsub">
{
};
