#pragma once

#include "engine/base/Record.h"

/// What a battle or a skip changed in an event, for the result page.
struct EventBattleResultModel : Record
{
    int beforePoint = 0;
    int afterPoint = 0;
    int beforeFirstTermPoint = 0;
    int afterFirstTermPoint = 0;
    int beforeSecondTermPoint = 0;
    int afterSecondTermPoint = 0;
    int baseStageEventPoint = 0; // what the points came from
    int addSpacialSkipEventPoint = 0;
    int addBonusEventPoint = 0;
    int addStoryGauge = 0;
    std::vector<int> releaseStoryId; // by the story gauge
    int beforeDateGuage = 0;         // from here on only in events with dates
    int beforeDateRemainCount = 0;
    int beforeSpecialdateGauge = 0;
    int beforeFirstHalfTotalPoint = 0;
    int afterDateGuage = 0;
    int afterDateRemainCount = 0;
    int afterSpecialdateGauge = 0;
    FIELDS(Record, beforePoint, afterPoint, beforeFirstTermPoint, afterFirstTermPoint, beforeSecondTermPoint,
           afterSecondTermPoint, baseStageEventPoint, addSpacialSkipEventPoint, addBonusEventPoint, addStoryGauge,
           releaseStoryId, beforeDateGuage, beforeDateRemainCount, beforeSpecialdateGauge, beforeFirstHalfTotalPoint,
           afterDateGuage, afterDateRemainCount, afterSpecialdateGauge)
};
