#pragma once

#include "masterdata/BaseDto.h"

/// A named value of the game's or of one event's constants.
struct BaseDTOConstant : BaseDto
{
    std::string name;
    std::string type;
    std::string value; // as text, whatever its type
    std::string description;
    FIELDS(BaseDto, name, type, value, description)

    /// The value as a number. Throws a std::runtime_error that names the constant when it is none.
    int AsInt() const;
};
