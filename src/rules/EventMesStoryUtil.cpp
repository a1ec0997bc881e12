/*
 * Works out how far a player has come in a lane story event, from the event's tables and the
 * stored record of the current run. Points give a love rank, and that rank with the loop count
 * decides whether the next chapter may open. The released and read story ids then tell whether the
 * run goes on or has ended. Nothing here writes to the stores; callers do the releasing.
 */
#include "rules/EventMesStoryUtil.h"

#include "api/userdata/EventMesUserPoint.h"
#include "api/userdata/EventMesUserStatus.h"
#include "api/userdata/EventMesUserStoryProcess.h"
#include "api/userdata/EventUserStory.h"
#include "api/userdata/Store.h"
#include "core/util/CollectionExtensions.h"
#include "core/util/GameClock.h"
#include "masterdata/DateUtil.h"
#include "masterdata/Master.h"
#include "masterdata/tables/EventMesConstant.h"
#include "masterdata/tables/EventMesLane.h"
#include "masterdata/tables/EventMesLoverank.h"
#include "masterdata/tables/EventMesStoryConditionEndbranch.h"
#include "masterdata/tables/EventMesStoryConditionLoverank.h"
#include "masterdata/tables/EventMesStoryEpisode.h"
#include "masterdata/tables/Events.h"

namespace EventMesStoryUtil
{
namespace
{

using Episode = DTOEventMesStoryEpisode;

const EventMesUserStoryProcessModel& Process()
{
    return Store<EventMesUserStoryProcess>().GetData();
}

std::vector<const Episode*> EpisodesOf(int eventId, int laneId)
{
    return Master<EventMesStoryEpisodeMasterAccessor>().GetByLaneId(eventId, laneId);
}

bool IsReleasedInProcess(int storyId)
{
    return CollectionExtensions::Contains(GetReleaseStoryIdsInProcess(), storyId);
}

// Released ids hold chapters and endings alike, so more of them than the lane has chapters means
// that an ending is among them: with 8 chapters, a 9th released id. Duplicates in the list would
// break this.
bool HasReleasedMoreThanChapters(int eventId)
{
    const auto chapters = std::ranges::count(EpisodesOf(eventId, GetStrategyLaneId()), 0, &Episode::endCategoryId);
    return chapters < std::ssize(GetReleaseStoryIdsInProcess());
}

} // namespace

// Needs the rows in rising order of eventPoint, since the next rank is taken as the row behind the
// reached one. With rows at 0, 100 and 250, 120 points give eventPoint 100 and needPoint 150, so
// 130 remain.
LoveRankPointData GetLoveRank(int eventId, int point)
{
    const auto& rows = Master<EventMesLoverankMasterAccessor>().All(eventId);
    const auto* reached = LastWhere(rows, [&](const DTOEventMesLoverank& row) { return row.eventPoint <= point; });
    LoveRankPointData data{.point = point};
    if (reached)
    {
        data.rank = reached->rank;
        data.eventPoint = reached->eventPoint;
    }
    // Below the first row the next rank is that row itself, counted from 0. On the last row
    // needPoint stays 0, which IsTop reads as the top.
    if (const auto* next = reached ? reached + 1 : rows.data(); next != rows.data() + rows.size())
        data.needPoint = next->eventPoint - data.eventPoint;
    return data;
}

// Stacks the runs: with 10 as the highest number in the conditions, a chapter of number 3 asks for
// rank 3 at loopCount 0 and 23 at loopCount 2. The chapter's condition row must exist.
int GetReleaseRank(int eventId, const Episode& chapter, int loopCount)
{
    auto& conditions = Master<EventMesStoryConditionLoverankMasterAccessor>();
    const int first = conditions.Find(eventId, chapter.conditionLoveRankId)->number;
    const auto highest =
        std::ranges::max_element(conditions.All(eventId), {}, &DTOEventMesStoryConditionLoverank::number);
    return first + loopCount * highest->number;
}

const Episode* GetNextChapter(int eventId, int laneId, const std::vector<int>& readStoryIds)
{
    std::vector<const Episode*> chapters = EpisodesOf(eventId, laneId);
    std::erase_if(chapters, [](const Episode* episode) { return episode->conditionLoveRankId <= 0; });
    std::ranges::stable_sort(chapters, {}, &Episode::conditionLoveRankId);
    // The highest read id counts as the furthest. With nothing read, or when that id is no
    // chapter, the search gives -1 and the added 1 leads to the first chapter.
    const int furthest = readStoryIds.empty() ? 0 : std::ranges::max(readStoryIds);
    const int next =
        CollectionExtensions::FindIndex(chapters, [&](const Episode* chapter) { return chapter->id == furthest; }) + 1;
    return next < std::ssize(chapters) ? chapters[next] : nullptr;
}

const Episode* FindEnding(int eventId, int laneId, int endCategoryId)
{
    return FirstWhere(Master<EventMesStoryEpisodeMasterAccessor>().All(eventId), [&](const Episode& episode)
                      { return episode.laneId == laneId && episode.endCategoryId == endCategoryId; });
}

int GetSuperHappyEndId(int eventId)
{
    return Master<EventMesConstantMasterAccessor>().GetIntValue(eventId, "SUPER_HAPPY_END_ID");
}

std::vector<int> GetMemberIds(const DTOEventMesLane& lane)
{
    return Cells::Ints(lane.memberIds, '|');
}

// Sorts its own copy of the list. From 30, 10 and 20 a choice of 20 gives 1; a value not on offer
// gives 0, the same as the lowest.
int ChoiceStoryResultType(std::vector<int> listHeartPoint, int choiceHeartPoint)
{
    std::ranges::sort(listHeartPoint);
    return std::max(
        0, CollectionExtensions::FindIndex(listHeartPoint, [&](int point) { return point == choiceHeartPoint; }));
}

int GetLoveRank(int eventId)
{
    return GetLoveRank(eventId, Store<EventMesUserPoint>().GetData().point).rank;
}

int GetLoopCount()
{
    return Store<EventMesUserStatus>().GetData().loopCount;
}

int GetStrategyLaneId()
{
    return Process().strategyLaneId;
}

const DTOEventMesLane& GetShownLane(int eventId)
{
    auto& lanes = Master<EventMesLaneMasterAccessor>();
    return GetStrategyLaneId() != 0 ? *lanes.Find(eventId, GetStrategyLaneId()) : lanes.All(eventId).at(0);
}

const std::vector<int>& GetReleaseStoryIdsInProcess()
{
    return Process().releaseStoryIds;
}

const std::vector<int>& GetReadStoryIdsInProcess()
{
    return Process().readStoryIds;
}

bool IsReadedInProcess(int storyId)
{
    return CollectionExtensions::Contains(GetReadStoryIdsInProcess(), storyId);
}

bool IsEndStoryReadedInProcess(int eventId, int laneId)
{
    return std::ranges::any_of(EpisodesOf(eventId, laneId), [](const Episode* episode)
                               { return episode->endCategoryId != 0 && IsReadedInProcess(episode->id); });
}

int GetCompleteStoryIdInProcessIfReleased(int eventId, int laneId)
{
    const int superHappy = GetSuperHappyEndId(eventId);
    for (const Episode* episode : EpisodesOf(eventId, laneId))
        if (episode->endCategoryId == superHappy && IsReleasedInProcess(episode->id))
            return episode->id;
    return 0;
}

bool AreAllLanesComplete(int eventId)
{
    const auto stories = Store<EventUserStory>().GetByMasterId(eventId);
    const auto isComplete = [&](const DTOEventMesLane& lane)
    {
        const Episode* ending = FindEnding(eventId, lane.id, GetSuperHappyEndId(eventId));
        return !ending || CollectionExtensions::Contains(stories->readStoryIds, ending->id);
    };
    // The null test must come first because isComplete reads through stories. A lane without such
    // an ending does not hold the others back.
    return stories && std::ranges::all_of(Master<EventMesLaneMasterAccessor>().All(eventId), isComplete);
}

float GetHeartGaugeValue(int eventId)
{
    const int full = Master<EventMesStoryConditionEndbranchMasterAccessor>().FindMaxHeartPoint(eventId);
    return full > 0 ? static_cast<float>(Process().heartPoint) / static_cast<float>(full) : 0;
}

// Looks only at the chapter after the furthest read one, so a released but unread chapter gives
// null until it is read.
const Episode* GetChapterToRelease(int eventId, int laneId)
{
    const Episode* next = GetNextChapter(eventId, laneId, GetReadStoryIdsInProcess());
    const bool isDue = next && !IsReleasedInProcess(next->id) &&
                       GetLoveRank(eventId) >= GetReleaseRank(eventId, *next, GetLoopCount());
    return isDue ? next : nullptr;
}

// Until the event ends the table's top rank counts, as it can still be earned; afterwards the
// player's own. If a run takes 10 ranks and the first chapter has number 1, the second run needs
// rank 11.
bool IsRunWithinReach(int eventId, int laneId)
{
    const bool hasEnded =
        GameClock::Now() >= DateUtil::StringToDateTime(Master<EventsMasterAccessor>().Require(eventId).endAt);
    const int rank = hasEnded ? GetLoveRank(eventId) : Master<EventMesLoverankMasterAccessor>().GetMaxRank(eventId);
    const Episode* first = GetNextChapter(eventId, laneId, {});
    return !first || rank >= GetReleaseRank(eventId, *first, GetLoopCount() + 1);
}

bool IsRunFinished(int eventId)
{
    return HasReleasedMoreThanChapters(eventId) &&
           GetReadStoryIdsInProcess().size() == GetReleaseStoryIdsInProcess().size();
}

bool ExistUnReadStory(int eventId)
{
    const auto& conditions = Master<EventMesStoryConditionLoverankMasterAccessor>().All(eventId);
    // The last row must hold the highest number for this to agree with GetReleaseRank. At 10 ranks
    // a run, rank 25 divides to 2, so a loopCount of 0 or 1 gives true.
    const int ranksOfRun = conditions.empty() ? 0 : conditions.back().number;
    if (ranksOfRun != 0 && GetLoopCount() < GetLoveRank(eventId) / ranksOfRun)
        return true;
    const auto& released = GetReleaseStoryIdsInProcess();
    // An empty release list counts as unread. A released ending also gives true below, even when
    // everything was read.
    const bool isAllRead = !released.empty() && GetReadStoryIdsInProcess().size() >= released.size();
    return !isAllRead || HasReleasedMoreThanChapters(eventId) || GetChapterToRelease(eventId, GetStrategyLaneId());
}

std::vector<Chapter> GetChapters(int eventId, int laneId)
{
    const int rank = GetLoveRank(eventId);
    std::vector<Chapter> chapters;
    const Episode* firstEnding = nullptr;
    for (const Episode* episode : EpisodesOf(eventId, laneId))
    {
        Chapter chapter{episode, IsReadedInProcess(episode->id), IsReleasedInProcess(episode->id)};
        if (episode->endCategoryId == 0)
        {
            chapter.releaseRank = GetReleaseRank(eventId, *episode, GetLoopCount());
            chapter.isReleaseRankClear = rank >= chapter.releaseRank;
            chapters.push_back(chapter);
        }
        else if (chapter.isReleased)
        {
            // The released ending closes the list at once, so the lane's rows must put endings
            // behind chapters. Its releaseRank stays 0, as ranks are worked out for chapters only.
            chapter.isLastChapter = true;
            chapters.push_back(chapter);
            return chapters;
        }
        else if (!firstEnding)
            firstEnding = episode;
    }
    if (firstEnding)
        chapters.push_back({.data = firstEnding, .isLastChapter = true});
    return chapters;
}

} // namespace EventMesStoryUtil
