#pragma once

#include "masterdata/BaseMasterDataAccessor.h"

/// Small lists of named numbers.
struct DTOOtherType : BaseDto
{
    std::string category;
    std::string type; // its name within the category
    int value = 0;
    std::string name;
    FIELDS(BaseDto, category, type, value, name)
};

/// What must be there and is not throws a std::runtime_error.
class OtherTypeMasterAccessor : public BaseMasterDataAccessor<DTOOtherType, "/other/type">
{
public:
    std::vector<const DTOOtherType*> GetListByCategoryName(std::string_view name);
    const DTOOtherType& Get(std::string_view category, std::string_view type);
};
