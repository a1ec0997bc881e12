#pragma once

struct DTOEventSmrQuestLane;
struct DTOEventSmrQuestStage;

/// How far the player has come on the event's lanes.
namespace Lanes
{

struct Progress
{
    int done = 0;
    int all = 0;
};

struct Stage
{
    int eventId = 0;
    const DTOEventSmrQuestStage* stageMaster = nullptr;
    bool isCleared = false;
    bool isReleased = false;

    bool IsNew() const { return isReleased && !isCleared; }
};

std::vector<int> GetMemberIds(const DTOEventSmrQuestLane& lane);
/// A line for each.
std::string GetMemberNames(const DTOEventSmrQuestLane& lane);

Progress CountReleasedStories(int eventId, int laneId);
Progress CountClearedStages(int eventId, int laneId);
bool IsCleared(int eventId, const DTOEventSmrQuestStage& stage);
/// From the top: the one stage that is shown locked, the open one, and the cleared ones, the latest first.
std::vector<Stage> ListStages(int eventId, int laneId);

int GetStoryExperience(int eventId, int laneId);
/// How full the story gauge is with so much experience, between the step that it has reached and the next.
float GetStoryGauge(int eventId, int laneId, int experience);

} // namespace Lanes
