/*
 * Works out what a finished story leads to: the report to the server, the story to offer next and
 * the animations for the lane's page. Post picks the request by story type first and by event kind
 * after that, and Send fills in what the requests have in common. The other two each serve a
 * single event kind and do nothing for the rest.
 */
#include "story/player/StoryReport.h"

#include "api/client/AnswerChanges.h"
#include "api/endpoints/EventKrsRequests.h"
#include "api/endpoints/EventMesStoryRequests.h"
#include "api/endpoints/EventSmrRequests.h"
#include "api/endpoints/StoryRequests.h"
#include "masterdata/Master.h"
#include "masterdata/tables/EventMesStoryEpisode.h"
#include "masterdata/tables/EventSmrStory.h"
#include "rules/EventMesStoryUtil.h"
#include "rules/EventUtil.h"

using EventUtil::Kind;

namespace
{
Kind EventKindOf(const StorySceneContext& story)
{
    // Outside an event the eventId is not looked at, and None fits no case below.
    return story.storyType == StoryType::EVENT ? EventUtil::GetKind(story.eventId) : Kind::None;
}

template<class Request, class Post>
Task<std::vector<RewardModel>> Send(Post post, int storyId, UserStoryData::ReadInfo read)
{
    post.storyId = storyId;
    post.skip = read.skip;
    // The position counts only for a skipped story: a stale 12 with skip false is sent as 0.
    post.skipPosition = read.skip ? read.skipPosition : 0;
    post.playTime = read.playTime;
    const auto answer = co_await Request().Post(std::move(post));
    // A refused report gives an empty list, which the caller cannot tell from a story without
    // rewards.
    co_return answer.ok ? answer->changes->reward : std::vector<RewardModel>();
}
} // namespace

Task<std::vector<RewardModel>> StoryReport::Post(StorySceneContext story, UserStoryData::ReadInfo read)
{
    const int id = story.storyId;
    const StoryMemberReadPost ofMember{.memberId = story.memberId, .onCollection = read.onCollection};
    if (story.storyType == StoryType::LOVE)
        co_return co_await Send<StoryMemberReadRequest>(ofMember, id, read);
    if (story.storyType == StoryType::KARESHI)
        co_return co_await Send<StoryReadKareshiRequest>(ofMember, id, read);

    switch (EventKindOf(story))
    {
    case Kind::Smr:
        co_return co_await Send<StoryEventSmrReadRequest>(StoryEventSmrReadPost{.eventId = story.eventId}, id, read);
    case Kind::Krs:
        co_return co_await Send<EventKrsStoryReadRequest>(EventKrsStoryReadPostData{.eventId = story.eventId}, id,
                                                          read);
    case Kind::Mes:
        co_return co_await Send<EventMesStoryReadRequest>(
            EventMesStoryReadPostData{.eventId = story.eventId, .isCollection = story.fromCollection}, id, read);
    default:
        co_return std::vector<RewardModel>();
    }
}

int StoryReport::GetNextStoryData(const StorySceneContext& story)
{
    // Ids of one event are taken to follow each other. After story 4, story 5 is given if it
    // exists, is released and is unread; with 5 already read the answer is 0.
    const int next = story.storyId + 1;
    if (EventKindOf(story) != Kind::Smr || !Master<EventSmrStoryMasterAccessor>().IsExistsId(story.eventId, next))
        return 0;
    const auto stories = Store<EventUserStory>().GetByMasterId(story.eventId);
    const bool isOffered = stories && std::ranges::count(stories->releasedStoryIds, next) > 0 &&
                           std::ranges::count(stories->readStoryIds, next) == 0;
    return isOffered ? next : 0;
}

void StoryReport::UpdateNextSceneContextIfNeeded(const StorySceneContext& story,
                                                 std::optional<StoryResultParameter> picks,
                                                 EventMesStorySceneContext& lane)
{
    if (EventKindOf(story) != Kind::Mes)
        return;
    const int ending = Master<EventMesStoryEpisodeMasterAccessor>().Find(story.eventId, story.storyId)->endCategoryId;
    // An episode without an ending hands over the reader's picks, which may be absent, and sets no
    // ending.
    if (ending == 0)
    {
        lane.storyResultAnimationParameter = picks;
        return;
    }
    lane.endStoryAnimationParameter = {ending};
    if (ending != EventMesStoryUtil::GetSuperHappyEndId(story.eventId))
        return;
    // Reached only for the super happy end; other endings leave the chapter animation alone. It is
    // read from the user's progress, so the story must have been reported before.
    const bool areAllCleared = EventMesStoryUtil::AreAllLanesComplete(story.eventId);
    lane.chapterCompleteAnimationParameter = {areAllCleared ? MesChapterCompleteType::AllChapterComplete
                                                            : MesChapterCompleteType::ChapterComplete};
}
