/*
 * Reads an event's lane rewards from one table per event, whose rows pair a lane number with the
 * rewards due.
 */
#pragma once

#include "masterdata/KeyedMasterDataAccessor.h"

/// For clearing a lane.
struct DTOEventSmrRewardLaneclear : BaseDto
{
    int laneNumber = 0;
    std::string rewards;
    FIELDS(BaseDto, laneNumber, rewards)
};

class EventSmrRewardLaneclearMasterAccessor
    : public KeyedMasterDataAccessor<DTOEventSmrRewardLaneclear, "/event/smr/{0}/reward/laneclear">
{
};
