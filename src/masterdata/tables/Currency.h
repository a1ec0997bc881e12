/*
 * Lists the currencies, each with its type, texts and upper limit; rows are found through the base
 * accessor.
 */
#pragma once

#include "masterdata/BaseMasterDataAccessor.h"

struct DTOCurrency : BaseDto
{
    std::string type;
    std::string name;
    int upperLimit = 0;
    std::string description;
    FIELDS(BaseDto, type, name, upperLimit, description)
};

class CurrencyMasterAccessor : public BaseMasterDataAccessor<DTOCurrency, "/currency">
{
};
