#pragma once

#include "masterdata/KeyedMasterDataAccessor.h"

/// The member's movie when the time for special dates begins.
struct DTOEventKrsMovieSpecialdate : BaseDto
{
    int memberId = 0;
    std::string expression;
    int memberVoice = 0;
    std::string memberMessage;
    FIELDS(BaseDto, memberId, expression, memberVoice, memberMessage)
};

class EventKrsMovieSpecialdateMasterAccessor
    : public KeyedMasterDataAccessor<DTOEventKrsMovieSpecialdate, "/event/krs/{0}/movie/specialdate">
{
};
