/*
 * Declares the columns that rows of live levels, difficulties, sections and stages share, without
 * binding them to a table. Each struct names its fields once as members and again in FIELDS after
 * its direct base, so the two lists have to be kept in step. Event story levels extend the plain
 * level row and so carry its score thresholds and rewards too.
 */
#pragma once

#include "masterdata/BaseDto.h"

// The rows of live stages, with the scores S, A and B.

/// Its id is the level.
struct BaseStageLevel : BaseDto
{
    int recommendTotalPower = 0;
    // The last letter is the grade: this is the threshold for an S, not a plural, and scorea and
    // scoreb follow the same pattern.
    int scores = 0; // from which the score is an S, and so on
    int scorea = 0;
    int scoreb = 0;
    std::string scoresLotRewards;
    std::string scoreaLotRewards;
    std::string scorebLotRewards;
    int addExpPlayer = 0;
    FIELDS(BaseDto, recommendTotalPower, scores, scorea, scoreb, scoresLotRewards, scoreaLotRewards, scorebLotRewards,
           addExpPlayer)
};

// Adds event points for each grade. The inherited thresholds cover S, A and B only, so no score
// column goes with eventPtF.
struct BaseEventStoryLiveStageLevel : BaseStageLevel
{
    int eventPtS = 0;
    int eventPtA = 0;
    int eventPtB = 0;
    int eventPtF = 0;
    FIELDS(BaseStageLevel, eventPtS, eventPtA, eventPtB, eventPtF)
};

struct BaseLiveDifficulty : BaseDto
{
    std::string name;
    int scoresExpRate = 0;
    int scoreaExpRate = 0;
    int scorebExpRate = 0;
    int scorefExpRate = 0;
    int dailyLimitedNumber = 0;
    int rewardLowRate = 0;
    FIELDS(BaseDto, name, scoresExpRate, scoreaExpRate, scorebExpRate, scorefExpRate, dailyLimitedNumber, rewardLowRate)
};

struct BaseLiveSection : BaseDto
{
    int chapterId = 0;
    int musicId = 0;
    std::string startAt;
    std::string endAt;
    FIELDS(BaseDto, chapterId, musicId, startAt, endAt)
};

struct BaseLiveStage : BaseDto
{
    int performanceId = 0;
    std::string title;
    std::string information;
    int centerMemberId = 0;
    int sectionId = 0;
    int difficulty = 0;
    int stageNumber = 0;
    int sp = 0;
    std::string firstClearRewards;
    int liveMissionId1 = 0;
    int liveMissionId2 = 0;
    int liveMissionId3 = 0;
    // Goes by number with the mission ids above, so the first reward column belongs to
    // liveMissionId1.
    std::string liveMissionIdRewards1;
    std::string liveMissionIdRewards2;
    std::string liveMissionIdRewards3;
    int attribute = 0;
    std::string elementIds;
    int maxLevel = 0;
    FIELDS(BaseDto, performanceId, title, information, centerMemberId, sectionId, difficulty, stageNumber, sp,
           firstClearRewards, liveMissionId1, liveMissionId2, liveMissionId3, liveMissionIdRewards1,
           liveMissionIdRewards2, liveMissionIdRewards3, attribute, elementIds, maxLevel)
};
