#pragma once

#include "masterdata/KeyedMasterDataAccessor.h"

/// A band of ranks at half time, both ends included. The ids rise with the ranks from 1.
struct DTOEventKrsRewardRankingFirsthalf : BaseDto
{
    int rankFrom = 0;
    int rankTo = 0;
    std::string rewards;
    FIELDS(BaseDto, rankFrom, rankTo, rewards)
};

class EventKrsRewardRankingFirsthalfMasterAccessor
    : public KeyedMasterDataAccessor<DTOEventKrsRewardRankingFirsthalf, "/event/krs/{0}/reward/ranking/firsthalf/{1}">
{
public:
    /// A row with id 0 when no band has the rank.
    DTOEventKrsRewardRankingFirsthalf FindTarget(int eventId, int memberId, int rank);
};
