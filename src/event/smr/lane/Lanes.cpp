/*
 * Works out what a lane holds and how far the player has come in it, from the master tables and
 * the stored progress. Cleared stages come from the user's record and the lane's full set from the
 * master, and the counts and the stage list combine the two. A player without a record counts as
 * having done nothing.
 */
#include "event/smr/lane/Lanes.h"

#include "api/userdata/EventSmrUserBattleLane.h"
#include "api/userdata/EventUserStory.h"
#include "api/userdata/Store.h"
#include "core/util/CollectionExtensions.h"
#include "masterdata/Cells.h"
#include "masterdata/Master.h"
#include "masterdata/Rows.h"
#include "masterdata/tables/EventSmrQuestLane.h"
#include "masterdata/tables/EventSmrQuestStage.h"
#include "masterdata/tables/EventSmrQuestStorygauge.h"
#include "masterdata/tables/EventSmrStory.h"
#include "masterdata/tables/Member.h"

namespace Lanes
{
namespace
{

std::vector<int> ClearedIds(int eventId, int laneId)
{
    const auto lane = Store<EventSmrUserBattleLane>().GetByLaneId(eventId, laneId);
    return lane ? lane->clearBattleIds : std::vector<int>();
}

std::vector<const DTOEventSmrQuestStage*> StagesByLevel(int eventId, int laneId)
{
    auto stages =
        AllWith(Master<EventSmrQuestStageMasterAccessor>().All(eventId), &DTOEventSmrQuestStage::laneId, laneId);
    // Stable, so stages of the same level keep the order of the master.
    std::ranges::stable_sort(stages, {}, &DTOEventSmrQuestStage::level);
    return stages;
}

} // namespace

std::vector<int> GetMemberIds(const DTOEventSmrQuestLane& lane)
{
    return Cells::Ints(lane.laneMembers, '|');
}

std::string GetMemberNames(const DTOEventSmrQuestLane& lane)
{
    std::string names;
    for (const int memberId : GetMemberIds(lane))
        names += (names.empty() ? "" : "\n") + Master<MemberMasterAccessor>().Require(memberId).name;
    return names;
}

Progress CountReleasedStories(int eventId, int laneId)
{
    const auto own = Store<EventUserStory>().GetById(eventId);
    Progress stories;
    for (const auto* story :
         AllWith(Master<EventSmrStoryMasterAccessor>().All(eventId), &DTOEventSmrStory::laneId, laneId))
    {
        ++stories.all;
        // Adds 1 or 0; without a story record the total still grows while nothing counts as done.
        stories.done += own && CollectionExtensions::Contains(own->releasedStoryIds, story->id);
    }
    return stories;
}

Progress CountClearedStages(int eventId, int laneId)
{
    return {static_cast<int>(ClearedIds(eventId, laneId).size()),
            static_cast<int>(StagesByLevel(eventId, laneId).size())};
}

bool IsCleared(int eventId, const DTOEventSmrQuestStage& stage)
{
    return CollectionExtensions::Contains(ClearedIds(eventId, stage.laneId), stage.id);
}

std::vector<Stage> ListStages(int eventId, int laneId)
{
    std::vector<Stage> list;
    // Cleared stages keep the order of the player's record.
    for (const int id : ClearedIds(eventId, laneId))
        list.push_back({eventId, Master<EventSmrQuestStageMasterAccessor>().Find(eventId, id), true, true});

    const auto stages = StagesByLevel(eventId, laneId);
    const std::size_t open = list.size();
    // Adds up to two stages that aren't cleared. With 3 of 10 cleared these are places 3 and 4,
    // and only place 3 gets the last flag; with 9 cleared only place 9 is left. This counts on the
    // stages being cleared in order of level.
    for (std::size_t place = open; place < std::min(open + 2, stages.size()); ++place)
        list.push_back({eventId, stages[place], false, place == open});
    // Puts the stages still ahead on top and the cleared ones below.
    std::ranges::reverse(list);
    return list;
}

int GetStoryExperience(int eventId, int laneId)
{
    const auto lane = Store<EventSmrUserBattleLane>().GetByLaneId(eventId, laneId);
    return lane ? lane->storyGaugeExperience : 0;
}

float GetStoryGauge(int eventId, int laneId, int experience)
{
    auto& steps = Master<EventSmrQuestStorygaugeMasterAccessor>();
    const int reached = steps.FindPrevTarget(eventId, laneId, experience)->totalStoryGaugeExperience;
    const int next = steps.FindNextTarget(eventId, laneId, experience)->totalStoryGaugeExperience;
    // Both steps are the same when there is no span between them, and the division below would be
    // by zero.
    if (next == reached)
        return experience >= reached ? 1 : 0;
    // The share of the way between two steps: from 100 to 300, an experience of 150 gives 0.25.
    // The casts keep it from being cut to a whole number.
    return static_cast<float>(experience - reached) / static_cast<float>(next - reached);
}

} // namespace Lanes
