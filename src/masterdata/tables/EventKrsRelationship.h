/*
 * Describes the relationship levels of a krs event as a chain, each row pointing to the level
 * below it.
 */
#pragma once

#include "masterdata/KeyedMasterDataAccessor.h"

/// Its id is the level, from 1.
struct DTOEventKrsRelationship : BaseDto
{
    // The row with id 3 follows the one with id 2.
    int beforeRelationshipId = 0; // the level below
    std::string name;
    std::string formatedName;
    int emotionClearCount = 0;
    std::string expression;
    FIELDS(BaseDto, beforeRelationshipId, name, formatedName, emotionClearCount, expression)
};

class EventKrsRelationshipMasterAccessor
    : public KeyedMasterDataAccessor<DTOEventKrsRelationship, "/event/krs/{0}/relationship">
{
};
