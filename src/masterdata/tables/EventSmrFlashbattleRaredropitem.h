/*
 * Reads rare drop rewards with a limit and a rate; the path takes a second key besides the event's
 * id.
 */
#pragma once

#include "masterdata/KeyedMasterDataAccessor.h"

struct DTOEventSmrFlashbattleRaredropitem : BaseDto
{
    std::string reward;
    int upperLimit = 0;
    int rate = 0;
    FIELDS(BaseDto, reward, upperLimit, rate)
};

class EventSmrFlashbattleRaredropitemMasterAccessor
    : public KeyedMasterDataAccessor<DTOEventSmrFlashbattleRaredropitem, "/event/smr/{0}/flashbattle/raredropitem/{1}">
{
};
