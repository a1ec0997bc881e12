/*
 * Holds the names of hints, one per row of "/love/hint".
 */
#pragma once

#include "masterdata/BaseMasterDataAccessor.h"

struct DTOLoveHint : BaseDto
{
    std::string name;
    FIELDS(BaseDto, name)
};

class LoveHintMasterAccessor : public BaseMasterDataAccessor<DTOLoveHint, "/love/hint">
{
};
