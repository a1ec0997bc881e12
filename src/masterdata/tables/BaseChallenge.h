#pragma once

#include "masterdata/BaseDto.h"

/// Something to do for a reward.
struct BaseDTOChallenge : BaseDto
{
    int challengeContentId = 0;
    std::string condition; // what it means is up to the content
    FIELDS(BaseDto, challengeContentId, condition)
};

/// What a challenge counts.
struct BaseDTOChallengeContent : BaseDto
{
    int categoryId = 0;
    std::string type;
    std::string description;          // "[:condition]" and "[:value]" stand for those of the challenge
    std::string conditionConvertType; // how the condition is written there
    std::string transition;           // where the challenge's button leads
    FIELDS(BaseDto, categoryId, type, description, conditionConvertType, transition)
};

/// One step of a challenge, which is named by one of the four ids.
struct BaseDTOChallengeDetail : BaseDto
{
    int challengeBeginnerId = 0;
    int challengeCommonId = 0;
    int challengeDailyId = 0;
    int challengeLimitedId = 0;
    int value = 0; // the count to reach
    int step = 0;
    std::string rewards;
    FIELDS(BaseDto, challengeBeginnerId, challengeCommonId, challengeDailyId, challengeLimitedId, value, step, rewards)

    int GetChallengeId() const
    {
        for (const int challenge : {challengeBeginnerId, challengeCommonId, challengeDailyId})
            if (challenge != 0)
                return challenge;
        return challengeLimitedId;
    }
};

/// What completing all challenges of a set gives.
struct BaseDTOChallengeComplete : BaseDto
{
    std::string rewards;
    FIELDS(BaseDto, rewards)
};
