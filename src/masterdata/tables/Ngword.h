/*
 * Pairs a word with a type, read from the table "/ngword".
 */
#pragma once

#include "masterdata/BaseMasterDataAccessor.h"

struct DTONgword : BaseDto
{
    std::string type;
    std::string word;
    FIELDS(BaseDto, type, word)
};

class NgwordMasterAccessor : public BaseMasterDataAccessor<DTONgword, "/ngword">
{
};
