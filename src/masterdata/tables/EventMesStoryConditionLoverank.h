#pragma once

#include "masterdata/KeyedMasterDataAccessor.h"

/// The love rank that a chapter asks for.
struct DTOEventMesStoryConditionLoverank : BaseDto
{
    int number = 0;
    FIELDS(BaseDto, number)
};

class EventMesStoryConditionLoverankMasterAccessor
    : public KeyedMasterDataAccessor<DTOEventMesStoryConditionLoverank, "/event/mes/{0}/story/condition/loverank">
{
};
