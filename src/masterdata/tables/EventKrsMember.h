#pragma once

#include "masterdata/KeyedMasterDataAccessor.h"

/// A member who can be courted.
struct DTOEventKrsMember : BaseDto
{
    int memberId = 0;
    FIELDS(BaseDto, memberId)
};

class EventKrsMemberMasterAccessor : public KeyedMasterDataAccessor<DTOEventKrsMember, "/event/krs/{0}/member">
{
};
