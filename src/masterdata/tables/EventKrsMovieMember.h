#pragma once

#include "masterdata/KeyedMasterDataAccessor.h"

/// The member's movie on the event's pages.
struct DTOEventKrsMovieMember : BaseDto
{
    int memberId = 0;
    int termCategory = 0; // 1: the first half, 2: afterwards
    std::string expression;
    int memberVoice = 0;
    int kareshiRangeVoice = 0;
    std::string kareshiRangeMessage; // for players whose rank would make them the boyfriend
    FIELDS(BaseDto, memberId, termCategory, expression, memberVoice, kareshiRangeVoice, kareshiRangeMessage)
};

class EventKrsMovieMemberMasterAccessor
    : public KeyedMasterDataAccessor<DTOEventKrsMovieMember, "/event/krs/{0}/movie/member">
{
public:
    /// The movie for the current half of the event; null when there is none.
    const DTOEventKrsMovieMember* GetTargetMovie(int eventId, int memberId);
};
