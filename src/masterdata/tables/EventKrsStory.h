/*
 * Binds the shared event story row to a krs table for each event.
 */
#pragma once

#include "masterdata/KeyedMasterDataAccessor.h"
#include "masterdata/tables/BaseEvent.h"

struct DTOEventKrsStory : BaseDTOEventStory
{
};

class EventKrsStoryMasterAccessor : public KeyedMasterDataAccessor<DTOEventKrsStory, "/event/krs/{0}/story">
{
};
