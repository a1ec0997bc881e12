#pragma once

#include "api/userdata/RewardModel.h"
#include "engine/base/Task.h"
#include "rules/UserStoryData.h"
#include "shell/contexts/EventContexts.h"
#include "shell/contexts/StoryContexts.h"

/// What follows from a story that was read.
namespace StoryReport
{
/// Tells the server, by the request of the story's kind. Gives the rewards.
Task<std::vector<RewardModel>> Post(StorySceneContext story, UserStoryData::ReadInfo read);

/// The story of a memory-rank event that follows this one, if it is released and unread; else 0.
int GetNextStoryData(const StorySceneContext& story);

/// Tells a lane's page how its chapter went, or which ending was reached.
void UpdateNextSceneContextIfNeeded(const StorySceneContext& story, std::optional<StoryResultParameter> picks,
                                    EventMesStorySceneContext& lane);
} // namespace StoryReport
