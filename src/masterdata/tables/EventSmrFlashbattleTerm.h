/*
 * Reads an event's flash battle terms, each with its period and its members' ids packed into one
 * text cell.
 */
#pragma once

#include "masterdata/KeyedMasterDataAccessor.h"

struct DTOEventSmrFlashbattleTerm : BaseDto
{
    std::string startAt;
    std::string endAt;
    std::string memberId; // ids separated by "|"
    FIELDS(BaseDto, startAt, endAt, memberId)
};

class EventSmrFlashbattleTermMasterAccessor
    : public KeyedMasterDataAccessor<DTOEventSmrFlashbattleTerm, "/event/smr/{0}/flashbattle/term">
{
};
