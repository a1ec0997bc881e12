#pragma once

#include "api/userdata/RewardModel.h"
#include "engine/base/Event.h"

/// What requests have to say to the screen and to services outside, which subscribe by type:
///     Keep(Messages<ChallengeNotice>().Subscribe([](const ChallengeNotice& notice) { ... }));

/// The server turned a reward into another one.
struct RewardConvertedNotice
{
    RewardModel reward;
};

/// A step of a challenge was just achieved.
struct ChallengeNotice
{
    std::string challengeName; // the kind's title
    std::string description;
};

/// Something that the attribution service counts, by its name in the attribution table.
struct AttributionEvent
{
    std::string eventName;
};
