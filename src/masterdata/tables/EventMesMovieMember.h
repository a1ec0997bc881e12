/*
 * Gives each lane of a mes event the expression for its movie; the row names no member.
 */
#pragma once

#include "masterdata/KeyedMasterDataAccessor.h"

/// Its id is the lane's.
struct DTOEventMesMovieMember : BaseDto
{
    int laneId = 0;
    std::string expression;
    FIELDS(BaseDto, laneId, expression)
};

class EventMesMovieMemberMasterAccessor
    : public KeyedMasterDataAccessor<DTOEventMesMovieMember, "/event/mes/{0}/movie/member">
{
};
