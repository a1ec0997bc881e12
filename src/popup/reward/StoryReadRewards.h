#pragma once

#include "api/userdata/RewardModel.h"
#include "engine/base/Task.h"

/// Collects the rewards for episodes that are read in a row, to show them together afterwards.
namespace StoryReadRewards
{
void AddReadReward(const std::vector<RewardModel>& reward);
void AddReadSpReward(const std::vector<RewardModel>& reward);
void AddReadEventReward(const std::vector<RewardModel>& reward);

// Both show what was collected once, and end when the player has seen it.
/// The special rewards, then the ordinary ones.
Task<> StoryReadReward();
Task<> StoryEventReadReward();
} // namespace StoryReadRewards
