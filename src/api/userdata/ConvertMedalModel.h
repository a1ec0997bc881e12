#pragma once

#include "engine/base/Record.h"

/// Medals that were given for others.
struct ConvertMedalModel : Record
{
    int medalId = 0;
    int number = 0;
    FIELDS(Record, medalId, number)
};
