#pragma once

#include "masterdata/KeyedMasterDataAccessor.h"

/// For a number of endings over all lanes.
struct DTOEventMesRewardEndTotal : BaseDto
{
    int number = 0;
    std::string rewards;
    FIELDS(BaseDto, number, rewards)
};

class EventMesRewardEndTotalMasterAccessor
    : public KeyedMasterDataAccessor<DTOEventMesRewardEndTotal, "/event/mes/{0}/reward/end/total">
{
};
