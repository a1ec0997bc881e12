#pragma once

#include "masterdata/BaseMasterDataAccessor.h"

enum class StaminaType : int;

/// Row 1 is stamina, row 2 battle points.
struct DTOStamina : BaseDto
{
    std::string name;
    int upperLimit = 0; // the most that items can fill up to
    int recoveryPerHour = 0;
    std::string description;
    FIELDS(BaseDto, name, upperLimit, recoveryPerHour, description)
};

class StaminaMasterAccessor : public BaseMasterDataAccessor<DTOStamina, "/stamina">
{
public:
    /// That of stamina, which every kind follows; 0 when the table lacks it.
    int GetUpperLimit(StaminaType staminaType);
};
