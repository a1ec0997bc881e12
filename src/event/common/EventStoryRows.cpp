/*
 * Turns an event's stories and the player's record of them into the rows of a list. AllOf walks
 * the stories in table order and puts a header wherever the group changes; GetHeaderTitle later
 * finds the group again from the story that the header carries. Both go through GroupOf, so the
 * split and the titles agree.
 */
#include "event/common/EventStoryRows.h"

#include "api/userdata/EventUserStory.h"
#include "api/userdata/Store.h"
#include "masterdata/Cells.h"
#include "masterdata/Master.h"
#include "masterdata/tables/EventMesLane.h"
#include "masterdata/tables/EventMesStoryEpisode.h"
#include "masterdata/tables/EventSmrQuestLane.h"
#include "masterdata/tables/EventSmrStory.h"
#include "masterdata/tables/Member.h"
#include "masterdata/tables/Message.h"
#include "rules/EventUtil.h"

using EventUtil::Kind;

namespace
{

// The casts hold only if the story comes from the tables of this kind. A categoryId may be a
// member's id, as GetHeaderTitle uses it.
int GroupOf(Kind kind, const BaseDTOEventStory& story)
{
    return kind == Kind::Smr   ? static_cast<const DTOEventSmrStory&>(story).laneId
           : kind == Kind::Mes ? static_cast<const DTOEventMesStoryEpisode&>(story).laneId
                               : story.categoryId;
}

/// Its choices count, so it is first read in its lane.
bool IsChapter(Kind kind, const BaseDTOEventStory& story)
{
    return kind == Kind::Mes && story.storyType == "episode" &&
           static_cast<const DTOEventMesStoryEpisode&>(story).endCategoryId == 0;
}

} // namespace

std::vector<EventStoryData> EventStoryData::AllOf(int eventId)
{
    const Kind kind = EventUtil::GetKind(eventId);
    const auto record = Store<EventUserStory>().GetByMasterId(eventId);
    // Without a record the lists are empty, so every story is locked and unread.
    const EventUserStoryModel own = record ? *record : EventUserStoryModel();

    std::vector<EventStoryData> rows;
    int group = -1;
    for (const BaseDTOEventStory* story : EventUtil::FindEventStory(eventId))
    {
        // Compares with the group before and stores the new one in one step. Groups 0, 0, 2 give
        // headers before the first and third story, five rows in all. A group that came back after
        // another would get a second header.
        if (std::exchange(group, GroupOf(kind, *story)) != GroupOf(kind, *story))
            rows.push_back({.eventId = eventId, .dtoEventStory = story, .isHeader = true});
        const bool isRead = std::ranges::count(own.readStoryIds, story->id) > 0;
        // A chapter opens only by having been read, whatever the released list says, so it is
        // never open and unread.
        const bool isOpen = IsChapter(kind, *story) ? isRead : std::ranges::count(own.releasedStoryIds, story->id) > 0;
        rows.push_back({.eventId = eventId, .dtoEventStory = story, .isLock = !isOpen, .isRead = isRead});
    }
    return rows;
}

std::string EventStoryData::GetHeaderTitle() const
{
    const Kind kind = EventUtil::GetKind(eventId);
    const int group = GroupOf(kind, *dtoEventStory);
    // The group shared by all members is 1 for Krs and 0 for the other kinds.
    if (group == (kind == Kind::Krs ? 1 : 0))
        return Message(Msg::COMMON_LABEL_COMMON_STORY);
    if (kind == Kind::Smr)
        return Master<EventSmrQuestLaneMasterAccessor>().Find(eventId, group)->laneName;
    auto& members = Master<MemberMasterAccessor>();
    if (kind == Kind::Mes)
        return members.GetMembersName(
            Cells::Ints(Master<EventMesLaneMasterAccessor>().Find(eventId, group)->memberIds, '|'));
    return members.GetMemberName(group);
}
