/*
 * Lists the login bonuses of a krs event, each with its rewards and the period it covers.
 */
#pragma once

#include "masterdata/KeyedMasterDataAccessor.h"

struct DTOEventKrsLoginBonus : BaseDto
{
    std::string rewards;
    std::string startAt;
    std::string endAt;
    FIELDS(BaseDto, rewards, startAt, endAt)
};

class EventKrsLoginBonusMasterAccessor
    : public KeyedMasterDataAccessor<DTOEventKrsLoginBonus, "/event/krs/{0}/login/bonus">
{
};
