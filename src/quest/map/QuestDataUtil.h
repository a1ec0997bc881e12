/*
 * Holds plain records for a spot and a stage of the map, zero or empty unless filled, and ranks a
 * score against a stage's two thresholds.
 */
#pragma once

#include "core/util/YarboEnum.h"

/// The spots of the quest map and their stages.
struct QuestDataUtil
{
    struct SpotData
    {
        int id = 0;
        std::string name;
        int skipItemId = 0;
        int skipCost = 0;
        std::string startAt;
        std::string endAt;

        /// No table has spots, so every one is blank.
        static SpotData CreateSpotData(int spotId) { return {}; }
    };

    struct StageData
    {
        int id = 0;
        int levelId = 0;
        AttributeType attribute{};
        int dailyPlayLimit = 0;
        std::string name;
        std::string description;
        std::string bgName;
        int lp = 0;
        int turnMapId = 0;
        std::string accidentIds;
        int goodPt = 0;
        int greatPt = 0;
        int addLovePoint = 0;
        int addExpCard = 0;
        int addExpPlayer = 0;
        std::string firstClearRewards;
        std::string dropRewards;
        std::string startAt;
        std::string endAt;
        std::string sdSkeletonName;
        std::string sdQuestTextureName;
        std::string bgmName;
        int formationId = 0;
    };

    /// 2 for great, 1 for good, else 0.
    static int GetClearRank(const StageData& stage, int score)
    {
        // Great is tested first, since a great score passes the good mark too. With goodPt 100 and
        // greatPt 200, a score of 150 gives 1 and 200 gives 2; with both left at 0, a score of 0
        // gives 2.
        return score >= stage.greatPt ? 2 : score >= stage.goodPt ? 1 : 0;
    }
};
