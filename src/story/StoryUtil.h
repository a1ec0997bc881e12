#pragma once

#include "rules/StoryText.h"
#include "shell/contexts/StoryContexts.h"

/// The ways into the story player and the talks, and what stories are called.
namespace StoryUtil
{
/// Opens a story, to which no step back leads. Without a next page it returns to its opener.
void GoToStoryScene(StoryType storyType, int memberId, int storyId, int eventId = 0,
                    SceneSchedulerPtr nextScheduler = {}, bool shouldGotoPhoneScene = false);
void GotoKrsDuoChoice(int eventId, int memberId, int scheduleId, SceneSchedulerPtr nextScheduler = {});
void GotoKrsHalfTimeJudge(int eventId, int memberId, int storyId, int firstHalfTotalRanking,
                          SceneSchedulerPtr nextScheduler = {});
void GotoKrsBoyfriendResult(const StoryBoyfriendResultData& data, SceneSchedulerPtr nextScheduler = {});

/// Turns the screen to portrait, and opens the list of a route's talks.
void GoToTalks(int memberId, int routeId, SnsTopSceneContext::BackType backType);
/// Turns it back, and opens that page.
void LeaveTalks(SceneSchedulerPtr nextScheduler);
/// The same as a page that is to follow another.
SceneSchedulerPtr MakeTalks(int memberId, int routeId, SnsTopSceneContext::BackType backType);

// Both throw for a story that the tables lack.
/// "第1章 2話"; empty for a story without a number.
std::string GetStoryNumText(StoryType storyType, int storyId, int memberId, int eventId = 0);
std::string GetStoryTitle(StoryType storyType, int storyId, int memberId, int eventId = 0, bool isDuoChance = false);
} // namespace StoryUtil
