#include "world/server/subjects/Story.h"

#include "api/endpoints/EventKrsRequests.h"
#include "api/endpoints/EventSmrRequests.h"
#include "api/endpoints/StoryRequests.h"
#include "core/util/YarboEnum.h"
#include "masterdata/tables/EventKrsStory.h"
#include "masterdata/tables/EventSmrStory.h"
#include "masterdata/tables/KareshiStory.h"
#include "masterdata/tables/LoveRoute.h"
#include "masterdata/tables/LoveStory.h"
#include "world/server/Handler.h"
#include "world/server/subjects/Love.h"

namespace server::story
{

namespace
{

/// Notes a released story as read. True the first time, which alone is rewarded and counted.
template<class Stories>
bool Read(Call& call, Stories& stories, const std::string& reward, const Deed& deed)
{
    Require(Contains(stories.releasedStoryIds, deed.id), "このストーリーはまだ読めません。");
    if (Contains(stories.readStoryIds, deed.id))
        return false;
    stories.readStoryIds.push_back(deed.id);
    Grant(call, Goods(reward), Reason::Story);
    Report(call, deed);
    return true;
}

/// Nothing releases the story of a route that the tutorial has led past, nor the one after a turning point's talks.
bool IsOpenByItself(Call& call, int memberId, const DTOLoveStory& story)
{
    auto& routes = Master<LoveRouteMasterAccessor>();
    const auto* reached = FindRow(call.State<Love>().user_love_route, &UserLoveRouteModel::memberId, memberId);
    if (const auto* passed = routes.FindByReleaseStoryId(memberId, story.id))
        return reached && reached->clearedLoveRouteId >= passed->id;
    const auto route = std::ranges::find(routes.All(memberId), story.id, &DTOLoveRoute::betweenStoryId);
    if (!reached || route == routes.All(memberId).end() || reached->releasedLoveRouteId < route->id)
        return false;
    return reached->releasedLoveRouteId > route->id ||
           std::ranges::all_of(routes.GetKeyTalkIds(memberId, route->id),
                               [&](int talkId) { return Contains(reached->readKeytalkIds, talkId); });
}

void ReadMember(Call& call, const StoryMemberReadPost& post, StoryMemberReadResponse& answer)
{
    answer.releaseBattleId = ReadLoveStory(call, post.memberId, post.storyId);
}

UserStoryMemberModel& KareshiStories(Call& call, int memberId)
{
    return RowOf(call.State<Kareshi>().user_story_kareshi, &UserStoryMemberModel::memberId, memberId);
}

void ReadKareshi(Call& call, const StoryMemberReadPost& post)
{
    const DTOKareshiStory& story = Known<KareshiStoryMasterAccessor>(post.memberId, post.storyId);
    Read(call, KareshiStories(call, post.memberId), story.reward, {Did::ReadKareshiStory, 1, story.id, post.memberId});
}

template<class Table, class Post>
void ReadOfEvent(Call& call, const Post& post)
{
    ReadEventStory(call, post.eventId, Known<Table>(post.eventId, post.storyId));
}

/// story love|kareshi MEMBER STORY, story event EVENT STORY: it is released, and unread
void PrepareStory(Call& call, Words& words)
{
    const std::string kind(words.Word());
    const int owner = words.Number();
    const int storyId = words.Number();
    const auto release = [&](auto& stories)
    {
        AddOnce(stories.releasedStoryIds, storyId);
        std::erase(stories.readStoryIds, storyId);
    };
    if (kind == "love")
        release(RowOf(call.State<Love>().user_story_member, &UserStoryMemberModel::memberId, owner));
    else if (kind == "kareshi")
        release(KareshiStories(call, owner));
    else
    {
        Require(kind == "event", "a story is of love, kareshi or event");
        release(call.EventState<EventStories>(owner).event_user_story);
    }
}

const Subject subject({
    .endpoints = {Handles<StoryMemberReadRequest>(ReadMember), Handles<StoryReadKareshiRequest>(ReadKareshi),
                  Handles<StoryEventSmrReadRequest>(ReadOfEvent<EventSmrStoryMasterAccessor, StoryEventSmrReadPost>),
                  Handles<EventKrsStoryReadRequest>(
                      ReadOfEvent<EventKrsStoryMasterAccessor, EventKrsStoryReadPostData>)},
    .lines = {{"story", PrepareStory}},
});

} // namespace

bool ReadEventStory(Call& call, int eventId, const BaseDTOEventStory& story)
{
    return Read(call, call.EventState<EventStories>(eventId).event_user_story, story.reward,
                {.what = Did::ReadEventStory, .id = story.id, .eventId = eventId});
}

int ReadLoveStory(Call& call, int memberId, int storyId)
{
    const DTOLoveStory& story = Known<LoveStoryMasterAccessor>(memberId, storyId);
    auto& stories = RowOf(call.State<Love>().user_story_member, &UserStoryMemberModel::memberId, memberId);
    if (IsOpenByItself(call, memberId, story))
        AddOnce(stories.releasedStoryIds, story.id);
    if (!Read(call, stories, story.reward, {Did::ReadStory, 1, story.id, memberId}))
        return 0;

    const DTOLoveRoute* route = Master<LoveRouteMasterAccessor>().FindByReleaseStoryId(memberId, story.id);
    if (!route)
        return 0;
    // A turning point is cleared by its battle.
    if (static_cast<LoveStoryType>(route->type) == LoveStoryType::Normal)
    {
        auto& reached = RowOf(call.State<Love>().user_love_route, &UserLoveRouteModel::memberId, memberId);
        reached.clearedLoveRouteId = std::max(reached.clearedLoveRouteId, route->id);
    }
    return route->releaseBattleId;
}

} // namespace server::story
