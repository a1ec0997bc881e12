#pragma once

#include "engine/base/Record.h"

/// An item to use up.
struct ConsumeItemModel : Record
{
    int itemId = 0;
    int quantity = 0;
    FIELDS(Record, itemId, quantity)
};
