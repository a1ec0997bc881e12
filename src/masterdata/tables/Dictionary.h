#pragma once

#include "masterdata/BaseMasterDataAccessor.h"

/// A word that texts link to its explanation.
struct DTODictionary : BaseDto
{
    std::string image; // empty: none
    std::string name;
    std::string value;
    FIELDS(BaseDto, image, name, value)
};

class DictionaryMasterAccessor : public BaseMasterDataAccessor<DTODictionary, "/dictionary">
{
public:
    const DTODictionary* GetByName(std::string_view name);
};
