/*
 * Reads an event's ranking rewards; the row adds no columns to those of the shared event base.
 */
#pragma once

#include "masterdata/KeyedMasterDataAccessor.h"
#include "masterdata/tables/BaseEvent.h"

struct DTOEventMesRewardRanking : BaseDTOEventRewardRanking
{
};

class EventMesRewardRankingMasterAccessor
    : public KeyedMasterDataAccessor<DTOEventMesRewardRanking, "/event/mes/{0}/reward/ranking">
{
};
