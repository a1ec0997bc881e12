/*
 * Reads the ending categories of an event from one table per event, each row pairing a category
 * name with an expression.
 */
#pragma once

#include "masterdata/KeyedMasterDataAccessor.h"

struct DTOEventMesStoryEndcategory : BaseDto
{
    std::string endCategory; // "SuperHappyEnd", "HappyEnd", "NormalEnd" or "BadEnd"
    std::string expression;
    FIELDS(BaseDto, endCategory, expression)
};

class EventMesStoryEndcategoryMasterAccessor
    : public KeyedMasterDataAccessor<DTOEventMesStoryEndcategory, "/event/mes/{0}/story/endcategory">
{
};
