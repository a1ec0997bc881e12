/*
 * Lists the rewards for lane endings of a mes event.
 */
#pragma once

#include "masterdata/KeyedMasterDataAccessor.h"

/// For reading one ending of a lane.
struct DTOEventMesRewardEndLaneClear : BaseDto
{
    int laneId = 0;
    // Together with laneId, tells which ending of which lane the rewards are for.
    int endCategoryId = 0;
    std::string rewards;
    FIELDS(BaseDto, laneId, endCategoryId, rewards)
};

class EventMesRewardEndLaneClearMasterAccessor
    : public KeyedMasterDataAccessor<DTOEventMesRewardEndLaneClear, "/event/mes/{0}/reward/end/lane/clear">
{
};
