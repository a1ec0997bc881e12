#pragma once

#include "masterdata/KeyedMasterDataAccessor.h"

/// Odds by name. Its id is the key of the odds tables.
struct DTOGachaBundle : BaseDto
{
    std::string name;
    FIELDS(BaseDto, name)
};

class GachaBundleMasterAccessor : public KeyedMasterDataAccessor<DTOGachaBundle, "/gacha/bundle/{0}">
{
};
