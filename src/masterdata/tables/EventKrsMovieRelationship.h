/*
 * Holds the movie rows for reaching a relationship level, in one table for each event.
 */
#pragma once

#include "masterdata/KeyedMasterDataAccessor.h"

/// The member's movie when a relationship level is reached.
struct DTOEventKrsMovieRelationship : BaseDto
{
    int memberId = 0;
    // The level reached, as the id of an EventKrsRelationship row; memberId says whose movie it
    // is.
    int relationshipId = 0;
    std::string expression;
    int memberVoice = 0;
    std::string memberMessage;
    FIELDS(BaseDto, memberId, relationshipId, expression, memberVoice, memberMessage)
};

class EventKrsMovieRelationshipMasterAccessor
    : public KeyedMasterDataAccessor<DTOEventKrsMovieRelationship, "/event/krs/{0}/movie/relationship">
{
};
