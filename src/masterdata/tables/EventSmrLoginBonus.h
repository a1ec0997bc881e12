/*
 * Reads an event's login bonuses, where each row's rewards have a start and an end of their own.
 */
#pragma once

#include "masterdata/KeyedMasterDataAccessor.h"

struct DTOEventSmrLoginBonus : BaseDto
{
    std::string rewards;
    std::string startAt;
    std::string endAt;
    FIELDS(BaseDto, rewards, startAt, endAt)
};

class EventSmrLoginBonusMasterAccessor
    : public KeyedMasterDataAccessor<DTOEventSmrLoginBonus, "/event/smr/{0}/login/bonus">
{
};
