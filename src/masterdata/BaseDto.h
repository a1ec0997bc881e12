#pragma once

#include "engine/base/Record.h"

/// A row of any table.
struct BaseDto : Record
{
    int id = 0;
    FIELDS(Record, id)
};
