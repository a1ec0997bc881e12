/*
 * Lists the login bonuses of a mes event, each with its rewards and the period it covers.
 */
#pragma once

#include "masterdata/KeyedMasterDataAccessor.h"

struct DTOEventMesLoginBonus : BaseDto
{
    std::string rewards;
    std::string startAt;
    std::string endAt;
    FIELDS(BaseDto, rewards, startAt, endAt)
};

class EventMesLoginBonusMasterAccessor
    : public KeyedMasterDataAccessor<DTOEventMesLoginBonus, "/event/mes/{0}/login/bonus">
{
};
