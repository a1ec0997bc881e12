#pragma once

#include "engine/base/Node.h"
#include "engine/base/Task.h"

struct StoryBoyfriendResultData;

/// What follows the last row of the event's stories. Each shows below `root`, and ends when it is over.
namespace KrsStoryResults
{
/// `hasRisen`: the server has told of a new relationship.
Task<> PlayDuoChanceResult(Ptr<Node> root, int eventId, int memberId, int clearRankId, bool hasRisen);
/// `bandId` is that of the player's rank in the first half.
Task<> PlayHalfTimeJudge(Ptr<Node> root, int eventId, int memberId, int bandId);
/// Stays on the screen after the tap that ends it.
Task<> PlayBoyfriendResult(Ptr<Node> root, StoryBoyfriendResultData result);
} // namespace KrsStoryResults
