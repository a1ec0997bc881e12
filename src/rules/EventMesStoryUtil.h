#pragma once

#include <vector>

struct DTOEventMesLane;
struct DTOEventMesStoryEpisode;

/// How far the player is in a lane story event. A run is one pass through the lane that he has chosen; what is said
/// of "the process" is said of that run.
namespace EventMesStoryUtil
{

// ---- By the tables alone; the server asks these too ----

struct LoveRankPointData
{
    int rank = 0;
    int eventPoint = 0; // at which the rank begins
    int needPoint = 0;  // from there to the next one; 0 at the top
    int point = 0;      // the player's

    bool IsTop() const { return needPoint == 0; }
    int Remaining() const { return IsTop() ? 0 : eventPoint + needPoint - point; }
    float Gauge() const { return IsTop() ? 1 : static_cast<float>(point - eventPoint) / static_cast<float>(needPoint); }
};
/// Rank 0 below the table's first row.
LoveRankPointData GetLoveRank(int eventId, int point);

/// The love rank that a chapter asks for. Each run begins where the one before ended.
int GetReleaseRank(int eventId, const DTOEventMesStoryEpisode& chapter, int loopCount);
/// The chapter after the furthest one that was read; null after the last.
const DTOEventMesStoryEpisode* GetNextChapter(int eventId, int laneId, const std::vector<int>& readStoryIds);
/// Null when the lane has no such ending.
const DTOEventMesStoryEpisode* FindEnding(int eventId, int laneId, int endCategoryId);
/// The end category that completes a lane.
int GetSuperHappyEndId(int eventId);
std::vector<int> GetMemberIds(const DTOEventMesLane& lane);
/// A MesStoryResultType: the place of the chosen value among those offered, from the lowest.
int ChoiceStoryResultType(std::vector<int> listHeartPoint, int choiceHeartPoint);

// ---- Of the player ----

int GetLoveRank(int eventId);
int GetLoopCount();
/// 0 before the first choice.
int GetStrategyLaneId();
/// The lane that he follows, else the event's first.
const DTOEventMesLane& GetShownLane(int eventId);

const std::vector<int>& GetReleaseStoryIdsInProcess();
const std::vector<int>& GetReadStoryIdsInProcess();
bool IsReadedInProcess(int storyId);
bool IsEndStoryReadedInProcess(int eventId, int laneId);
/// The lane's super happy ending; 0 while it is not released.
int GetCompleteStoryIdInProcessIfReleased(int eventId, int laneId);
/// The super happy ending of every lane was read, in whichever run.
bool AreAllLanesComplete(int eventId);
/// Above 1 for more hearts than any ending asks for.
float GetHeartGaugeValue(int eventId);

/// The chapter that the love rank has earned and that is not released yet; else null.
const DTOEventMesStoryEpisode* GetChapterToRelease(int eventId, int laneId);
/// Whether a further run through that lane can open its first chapter: the love rank has a top, and no more of it is
/// earned after the event's end.
bool IsRunWithinReach(int eventId, int laneId);
/// An ending is released, and all that is released was read.
bool IsRunFinished(int eventId);
/// Whether the story page has anything left for him when no more points can be earned.
bool ExistUnReadStory(int eventId);

struct Chapter
{
    const DTOEventMesStoryEpisode* data = nullptr;
    bool isReaded = false;
    bool isReleased = false;
    bool isLastChapter = false;
    int releaseRank = 0;
    bool isReleaseRankClear = true;
};
/// The lane's chapters, and after them one ending: the released one, else the first.
std::vector<Chapter> GetChapters(int eventId, int laneId);

} // namespace EventMesStoryUtil
