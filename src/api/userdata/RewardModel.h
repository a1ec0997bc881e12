#pragma once

#include "api/userdata/BaseEventModel.h"

/// Something that the player was given. Also made here, for reward popups.
struct RewardModel : BaseEventModel
{
    int type = 0; // Constants::RewardType
    int masterId = 0;
    int number = 0;
    int reasonId = 0;
    std::string message;
    int campaignId = 0;
    int relationId = 0;
    bool isPaid = false;
    int rate = 0;
    bool isRare = false;
    // What the reward was before the server converted it, as it does with a second voice of a kind; type 0 when not.
    int typeConverted = 0;
    int masterIdConverted = 0;
    int numberConverted = 0;
    int relationIdConverted = 0;
    int multipleNumber = 0;
    FIELDS(BaseEventModel, type, masterId, number, reasonId, message, campaignId, relationId, isPaid, rate, isRare,
           typeConverted, masterIdConverted, numberConverted, relationIdConverted, multipleNumber)
};
