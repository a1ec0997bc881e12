/*
 * Links each item to a stamina kind with its effect and upper limit, read from the table
 * "/recovery".
 */
#pragma once

#include "masterdata/BaseMasterDataAccessor.h"

/// An item that restores stamina.
struct DTORecovery : BaseDto
{
    int staminaId = 0; // a StaminaType
    std::string name;
    std::string description;
    int effect = 0;
    int upperLimit = 0;
    FIELDS(BaseDto, staminaId, name, description, effect, upperLimit)
};

class RecoveryMasterAccessor : public BaseMasterDataAccessor<DTORecovery, "/recovery">
{
};
