#pragma once

#include "masterdata/KeyedMasterDataAccessor.h"

/// A band of final ranks, both ends included.
struct DTOEventKrsRewardRankingTotal : BaseDto
{
    int rankFrom = 0;
    int rankTo = 0;
    std::string rewards;
    int boyfriendMemberId = 0; // an emblem of the member; 0: none
    int realReward = 0;        // 1: the destined boyfriend
    int isBorder = 0;          // 1: still a boyfriend
    FIELDS(BaseDto, rankFrom, rankTo, rewards, boyfriendMemberId, realReward, isBorder)
};

class EventKrsRewardRankingTotalMasterAccessor
    : public KeyedMasterDataAccessor<DTOEventKrsRewardRankingTotal, "/event/krs/{0}/reward/ranking/total/{1}">
{
public:
    /// Null when no band has the rank.
    const DTOEventKrsRewardRankingTotal* GetByRank(int eventId, int memberId, int rank);
};
