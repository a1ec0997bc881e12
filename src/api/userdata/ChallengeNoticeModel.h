#pragma once

#include "engine/base/Record.h"

/// A challenge step that was just achieved.
struct ChallengeNoticeModel : Record
{
    std::string ChallengeType;
    int ChallengeDetailId = 0;
    int Step = 0;
    FIELDS(Record, ChallengeType, ChallengeDetailId, Step)
};
