#pragma once

#include "api/userdata/MergedLocalData.h"
#include "api/userdata/MiscWinnerModel.h"

/// The outcomes of lottery campaigns.
class MiscWinner : public MergedLocalData<&MiscWinnerModel::relationId>
{
public:
    /// All zeros and empty texts when there is none.
    MiscWinnerModel GetData(int campaignId) const
    {
        const auto winner = map.Find(campaignId);
        return winner ? *winner : MiscWinnerModel();
    }

    bool IsWinner(int campaignId) const { return IsWinner(GetData(campaignId)); }
    static bool IsWinner(const MiscWinnerModel& winner) { return winner.winningStatus != 0; }
};
