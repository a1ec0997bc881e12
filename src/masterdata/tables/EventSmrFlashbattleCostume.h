#pragma once

#include "masterdata/KeyedMasterDataAccessor.h"

/// How a member looks in flash battles. Its id is the member's.
struct DTOEventSmrFlashbattleCostume : BaseDto
{
    std::string movieId;
    std::string directionCostume;
    std::string questCostume;
    std::string imageList;
    FIELDS(BaseDto, movieId, directionCostume, questCostume, imageList)
};

class EventSmrFlashbattleCostumeMasterAccessor
    : public KeyedMasterDataAccessor<DTOEventSmrFlashbattleCostume, "/event/smr/{0}/flashbattle/costume">
{
};
