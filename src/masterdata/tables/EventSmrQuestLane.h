/*
 * Reads the lanes of an event's quest, each with its name, members, costume and images. One image
 * is for the time before the memory rank goes up, another for after.
 */
#pragma once

#include "masterdata/KeyedMasterDataAccessor.h"

struct DTOEventSmrQuestLane : BaseDto
{
    std::string laneName;
    std::string laneMembers; // one or two ids separated by "|"
    int show = 0;
    std::string imageBeforeMemoryRankup;
    std::string imageAfterMemoryRankup;
    std::string ingameResultCostume;
    std::string imageList;
    FIELDS(BaseDto, laneName, laneMembers, show, imageBeforeMemoryRankup, imageAfterMemoryRankup, ingameResultCostume,
           imageList)
};

class EventSmrQuestLaneMasterAccessor
    : public KeyedMasterDataAccessor<DTOEventSmrQuestLane, "/event/smr/{0}/quest/lane">
{
};
