/*
 * Reads an event's limited terms from a table of its own, each row with a start, an end, texts and
 * a banner.
 */
#pragma once

#include "masterdata/KeyedMasterDataAccessor.h"

struct DTOEventMesRewardLimitedTerm : BaseDto
{
    std::string startAt;
    std::string endAt;
    std::string termName;
    std::string description;
    std::string banner;
    FIELDS(BaseDto, startAt, endAt, termName, description, banner)
};

class EventMesRewardLimitedTermMasterAccessor
    : public KeyedMasterDataAccessor<DTOEventMesRewardLimitedTerm, "/event/mes/{0}/reward/limited/term">
{
};
