#pragma once

#include "masterdata/BaseMasterDataAccessor.h"

/// A name to start with on registration.
struct DTOUserName : BaseDto
{
    std::string lastName;
    std::string firstName;
    std::string name;
    FIELDS(BaseDto, lastName, firstName, name)
};

class UserNameMasterAccessor : public BaseMasterDataAccessor<DTOUserName, "/user/name">
{
};
