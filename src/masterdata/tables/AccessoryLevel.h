#pragma once

#include "masterdata/tables/BaseLevel.h"

/// One row a level, without gaps.
struct DTOAccessoryLevel : BaseDTOLevel
{
};

class AccessoryLevelMasterAccessor : public LevelMasterAccessor<DTOAccessoryLevel, "/accessory/level">
{
};
