#pragma once

#include "masterdata/KeyedMasterDataAccessor.h"

/// The member's movie with the rank at half time.
struct DTOEventKrsMovieFirsthalf : BaseDto
{
    int memberId = 0;
    int firsthalfId = 0; // the band of ranks
    std::string expression;
    int memberVoice = 0;
    std::string memberMessage;
    FIELDS(BaseDto, memberId, firsthalfId, expression, memberVoice, memberMessage)
};

class EventKrsMovieFirsthalfMasterAccessor
    : public KeyedMasterDataAccessor<DTOEventKrsMovieFirsthalf, "/event/krs/{0}/movie/firsthalf">
{
};
