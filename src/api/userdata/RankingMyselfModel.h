#pragma once

#include "engine/base/Record.h"

/// The player's place in an event's ranking.
struct RankingMyselfModel : Record
{
    int ranking = 0;
    int point = 0;
    bool isJoin = false;
    int eventId = 0;
    FIELDS(Record, ranking, point, isJoin, eventId)
};
