#pragma once

#include "api/userdata/SingleLocalData.h"

/// The points that the lowest rewarded rank takes.
struct EventKrsBorderRankingModel : Record
{
    int point = 0;
    int ranking = 0;
    FIELDS(Record, point, ranking)
};

class EventKrsBorderRanking : public SingleLocalData<EventKrsBorderRankingModel>
{
};
