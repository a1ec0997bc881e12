#pragma once

#include "masterdata/KeyedMasterDataAccessor.h"

/// The member's movie before and after a duo chance.
struct DTOEventKrsMovieCommunication : BaseDto
{
    int memberId = 0;
    int clearRankId = 0; // 0: before the duo chance
    std::string expression;
    int memberVoice = 0;
    std::string memberMessage;
    FIELDS(BaseDto, memberId, clearRankId, expression, memberVoice, memberMessage)
};

class EventKrsMovieCommunicationMasterAccessor
    : public KeyedMasterDataAccessor<DTOEventKrsMovieCommunication, "/event/krs/{0}/movie/communication">
{
};
