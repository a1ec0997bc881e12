#pragma once

#include "engine/base/Record.h"

/// The outcome of a lottery campaign.
struct MiscWinnerModel : Record
{
    std::string userId;
    int relationId = 0;
    int memberId = 0;
    int winningStatus = 0;
    std::string token;
    FIELDS(Record, userId, relationId, memberId, winningStatus, token)
};
