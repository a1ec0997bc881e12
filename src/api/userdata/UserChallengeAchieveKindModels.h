#pragma once

#include "engine/base/Record.h"

/// Progress in one beginner challenge, as battles, draws and account transfers tell it.
struct UserChallengeAchieveBeginnerModel : Record
{
    std::string userId;
    int challengeBeginnerId = 0;
    int achieveValue = 0;
    int currentStep = 0;
    int receivedStep = 0;
    FIELDS(Record, userId, challengeBeginnerId, achieveValue, currentStep, receivedStep)
};

/// Progress in one common challenge, as battles, draws and account transfers tell it.
struct UserChallengeAchieveCommonModel : Record
{
    std::string userId;
    int challengeCommonId = 0;
    int achieveValue = 0;
    int currentStep = 0;
    int receivedStep = 0;
    FIELDS(Record, userId, challengeCommonId, achieveValue, currentStep, receivedStep)
};

/// Progress in one daily challenge, as battles, draws and account transfers tell it.
struct UserChallengeAchieveDailyModel : Record
{
    std::string userId;
    int challengeDailyId = 0;
    int achieveValue = 0;
    int currentStep = 0;
    int receivedStep = 0;
    std::string updatedCurrentStepAt;
    FIELDS(Record, userId, challengeDailyId, achieveValue, currentStep, receivedStep, updatedCurrentStepAt)
};
