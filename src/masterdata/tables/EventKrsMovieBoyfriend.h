/*
 * Holds the movie rows for the boyfriend title, in one table for each event.
 */
#pragma once

#include "masterdata/KeyedMasterDataAccessor.h"

/// The member's movie with the boyfriend title.
struct DTOEventKrsMovieBoyfriend : BaseDto
{
    int memberId = 0;
    // Stands beside memberId, so a member can have a row for each title.
    int boyfriendId = 0;
    std::string expression;
    int memberVoice = 0;
    std::string memberMessage;
    FIELDS(BaseDto, memberId, boyfriendId, expression, memberVoice, memberMessage)
};

class EventKrsMovieBoyfriendMasterAccessor
    : public KeyedMasterDataAccessor<DTOEventKrsMovieBoyfriend, "/event/krs/{0}/movie/boyfriend">
{
};
