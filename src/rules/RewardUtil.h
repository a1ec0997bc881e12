#pragma once

#include "rules/DataConvertUtil.h"

struct BaseDto;
struct DTORewardType;

struct RewardUtil
{
    /// All that can be said of a reward. The rows are good until the master data is loaded again.
    struct RewardInfo : DataConvertUtil::RewardData
    {
        const BaseDto* baseDto = nullptr;             // in the table of its kind
        const DTORewardType* dtoRewardType = nullptr; // null for an unknown kind
        int possessCount = 0;                         // what the player has of it
    };

    /// Throws a std::runtime_error for an item of an event or campaign, a movie or a voice that the master data lacks;
    /// other rewards are without a name then.
    static RewardInfo GetRewardInfo(const DataConvertUtil::RewardData& reward);

    /// The short form in event tables: kind, id, number, event, related id, the last two of which may lack. All 0 for a
    /// text with fewer fields; throws a std::runtime_error when a field is no number.
    static DataConvertUtil::RewardData ConvertReward(std::string_view reward);
};
