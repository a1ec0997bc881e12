#pragma once

#include "masterdata/BaseMasterDataAccessor.h"

/// Why a present or a currency change was given.
struct DTOReason : BaseDto
{
    std::string message;
    int limitDays = 0;
    FIELDS(BaseDto, message, limitDays)
};

class ReasonMasterAccessor : public BaseMasterDataAccessor<DTOReason, "/reason">
{
};
