#pragma once

#include "engine/base/Task.h"
#include "rules/BaseGaugeData.h"

/// The memory rank's gauge fills before some of the event's members, who change their faces at its end.
namespace EventRankUpBar
{

struct MemberImageData
{
    int memberId = 0;
    std::string beforeRankUpFileName;
    std::string afterRankUpFileName;
};

struct Data
{
    BaseGaugeData before;
    BaseGaugeData after; // a MaxLevel of INT32_MAX is none
    int exp = 0;         // gained
    std::vector<MemberImageData> members;
};

/// Ends when the player has tapped it away. It also leaves when the token is cancelled.
Task<> Play(Data data, CancelToken ct);

} // namespace EventRankUpBar
