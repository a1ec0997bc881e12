/*
 * Reads an event's stories, adding to the shared story columns the lane that a story belongs to.
 */
#pragma once

#include "masterdata/KeyedMasterDataAccessor.h"
#include "masterdata/tables/BaseEvent.h"

struct DTOEventSmrStory : BaseDTOEventStory
{
    int laneId = 0; // 0: of no lane
    FIELDS(BaseDTOEventStory, laneId)
};

class EventSmrStoryMasterAccessor : public KeyedMasterDataAccessor<DTOEventSmrStory, "/event/smr/{0}/story">
{
};
