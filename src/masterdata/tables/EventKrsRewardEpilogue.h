/*
 * Lists the epilogue rewards of a krs event by member, in one table for each event.
 */
#pragma once

#include "masterdata/KeyedMasterDataAccessor.h"

struct DTOEventKrsRewardEpilogue : BaseDto
{
    int memberId = 0;
    std::string rewards;
    FIELDS(BaseDto, memberId, rewards)
};

class EventKrsRewardEpilogueMasterAccessor
    : public KeyedMasterDataAccessor<DTOEventKrsRewardEpilogue, "/event/krs/{0}/reward/epilogue">
{
};
