#pragma once

#include "api/userdata/EventUserStory.h"
#include "api/userdata/UserStoryMember.h"

struct BaseDTOEventStory;

namespace server
{

class Call;

/// The members' stories as boyfriends.
struct Kareshi : Record
{
    static constexpr const char* Name = "kareshi";
    std::vector<UserStoryMemberModel> user_story_kareshi;
    FIELDS(Record, user_story_kareshi)
};

/// Of one event. The event releases its stories, and hears by `onDeed` when one is first read.
struct EventStories : Record
{
    static constexpr const char* Name = "event_stories";
    EventUserStoryModel event_user_story;
    FIELDS(Record, event_user_story)
};

namespace story
{

/// Notes a released story of an event as read. True the first time, which alone is rewarded and counted.
bool ReadEventStory(Call& call, int eventId, const BaseDTOEventStory& story);

/// Notes a love story as read and pays for it, the first time. Gives the battle that this opens, or 0.
int ReadLoveStory(Call& call, int memberId, int storyId);

} // namespace story

} // namespace server
