/*
 * Names the emotions of a krs event, in one table for each event.
 */
#pragma once

#include "masterdata/KeyedMasterDataAccessor.h"

struct DTOEventKrsEmotion : BaseDto
{
    std::string name;
    FIELDS(BaseDto, name)
};

class EventKrsEmotionMasterAccessor : public KeyedMasterDataAccessor<DTOEventKrsEmotion, "/event/krs/{0}/emotion">
{
};
