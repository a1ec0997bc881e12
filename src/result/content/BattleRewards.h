#pragma once

#include "api/userdata/RewardModel.h"

enum class RewardDecoration
{
    NONE,
    FIRST_CLEAR,
    STAR_1,
    STAR_2,
    STAR_3,
    MISSION_CLEAR,
};

/// What the reward sheet shows of a battle's rewards. Voices, and what an event's own sheets show, are left out.
struct BattleRewards
{
    /// Those of a first clear, those of the missions, then the others by their ids.
    std::vector<RewardModel> icons;
    int supportPoints = 0;

    static BattleRewards Of(std::vector<RewardModel> summedUpRewards);
    static RewardDecoration DecorationOf(const RewardModel& reward);
    static int HeldSupportPoints();
};
