/*
 * Reads an event's ranking rewards; the row adds no columns to those of the shared event base.
 */
#pragma once

#include "masterdata/KeyedMasterDataAccessor.h"
#include "masterdata/tables/BaseEvent.h"

struct DTOEventSmrRewardRanking : BaseDTOEventRewardRanking
{
};

class EventSmrRewardRankingMasterAccessor
    : public KeyedMasterDataAccessor<DTOEventSmrRewardRanking, "/event/smr/{0}/reward/ranking">
{
};
