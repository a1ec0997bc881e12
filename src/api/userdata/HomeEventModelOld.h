#pragma once

#include "api/userdata/BaseEventModel.h"

/// How many stage missions of an event are cleared.
struct HomeEventModelOld : BaseEventModel
{
    int countClearedStageMissions = 0;
    int countTotalStageMissions = 0;
    FIELDS(BaseEventModel, countClearedStageMissions, countTotalStageMissions)
};
