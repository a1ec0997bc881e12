/*
 * Holds reward texts with a description, a start and an end, read from the table "/register/init".
 */
#pragma once

#include "masterdata/BaseMasterDataAccessor.h"

/// What a new player is given.
struct DTORegisterInit : BaseDto
{
    std::string rewards;
    std::string description;
    std::string startAt;
    std::string endAt;
    FIELDS(BaseDto, rewards, description, startAt, endAt)
};

class RegisterInitMasterAccessor : public BaseMasterDataAccessor<DTORegisterInit, "/register/init">
{
};
