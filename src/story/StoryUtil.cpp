/*
 * Opens story scenes and talks by filling a page's context, and looks up what stories are called.
 * The ways into a story differ only in the context fields they set; fields they leave out keep
 * their defaults. Talks are reached through two chained pages, where a transition page sets the
 * screen's orientation and carries the page that follows. The lookups choose a table by the
 * story's type and, for event stories, by the kind of event.
 */
#include "story/StoryUtil.h"

#include "masterdata/Master.h"
#include "masterdata/tables/EventKrsCommunicationHistory.h"
#include "masterdata/tables/EventKrsStory.h"
#include "masterdata/tables/EventMesStoryEpisode.h"
#include "masterdata/tables/EventSmrStory.h"
#include "masterdata/tables/KareshiStory.h"
#include "masterdata/tables/LoveStory.h"
#include "masterdata/tables/Message.h"
#include "rules/EventUtil.h"
#include "shell/page/OpenPage.h"

namespace
{
// The ways into a story below all pass through here, so the rule that stories stay out of the
// history is kept in one place.
void OpenStory(StorySceneContext context)
{
    OpenPage(std::move(context), {.recordHistory = false});
}

/// Null for a kind of event without stories.
const BaseDTOEventStory* FindEventStory(int eventId, int storyId)
{
    // Each kind has its own table, but the rows share a base, so callers can read titles and names
    // without knowing the kind. A further kind with stories needs a case here; until then its
    // texts come out empty.
    switch (EventUtil::GetKind(eventId))
    {
    case EventUtil::Kind::Smr:
        return Master<EventSmrStoryMasterAccessor>().Find(eventId, storyId);
    case EventUtil::Kind::Krs:
        return Master<EventKrsStoryMasterAccessor>().Find(eventId, storyId);
    case EventUtil::Kind::Mes:
        return Master<EventMesStoryEpisodeMasterAccessor>().Find(eventId, storyId);
    default:
        return nullptr;
    }
}
} // namespace

// Takes the member before the story and the event, while the Krs functions below take the event
// first. All are plain ints, so the compiler does not notice a swap.
void StoryUtil::GoToStoryScene(StoryType storyType, int memberId, int storyId, int eventId,
                               SceneSchedulerPtr nextScheduler, bool shouldGotoPhoneScene)
{
    // Designated initializers must follow the order in which the context declares its fields; a
    // new field has to be put in at its place.
    OpenStory({.nextScheduler = std::move(nextScheduler),
               .storyType = storyType,
               .storyId = storyId,
               .memberId = memberId,
               .eventId = eventId,
               .shouldGotoPhoneScene = shouldGotoPhoneScene});
}

void StoryUtil::GotoKrsDuoChoice(int eventId, int memberId, int scheduleId, SceneSchedulerPtr nextScheduler)
{
    // The schedule's id travels in the field for the story's id. Only isDuoChoice tells this
    // context from that of an ordinary event story.
    OpenStory({.nextScheduler = std::move(nextScheduler),
               .storyType = StoryType::EVENT,
               .storyId = scheduleId,
               .memberId = memberId,
               .eventId = eventId,
               .isDuoChoice = true});
}

void StoryUtil::GotoKrsHalfTimeJudge(int eventId, int memberId, int storyId, int firstHalfTotalRanking,
                                     SceneSchedulerPtr nextScheduler)
{
    // An ordinary event story apart from the ranking, which is handed through unchanged.
    OpenStory({.nextScheduler = std::move(nextScheduler),
               .storyType = StoryType::EVENT,
               .storyId = storyId,
               .memberId = memberId,
               .eventId = eventId,
               .krsFirstHalfTotalRanking = firstHalfTotalRanking});
}

void StoryUtil::GotoKrsBoyfriendResult(const StoryBoyfriendResultData& data, SceneSchedulerPtr nextScheduler)
{
    // The ids are copied into the general fields and the whole result goes along as well. Both
    // come from the same object, so they agree.
    OpenStory({.nextScheduler = std::move(nextScheduler),
               .storyType = StoryType::EVENT,
               .storyId = data.storyId,
               .memberId = data.memberId,
               .eventId = data.eventId,
               .storyBoyfriendResultData = data});
}

SceneSchedulerPtr StoryUtil::MakeTalks(int memberId, int routeId, SnsTopSceneContext::BackType backType)
{
    // Only the turning page may lead to the talks, so no step back does.
    const PageOptions unrecorded{.recordHistory = false, .preload = false};
    const SnsTopSceneContext talks{.backType = backType, .memberId = memberId, .routeId = routeId};
    // Built from the inside out: the talks become the next page of the transition, which sets
    // portrait first. Nothing opens here; the caller opens the result or passes it on as the page
    // to follow another.
    return MakePage(SnsTransitionSceneContext{.isLandScape = false, .nextScheduler = MakePage(talks, unrecorded)},
                    unrecorded);
}

void StoryUtil::GoToTalks(int memberId, int routeId, SnsTopSceneContext::BackType backType)
{
    OpenPage(MakeTalks(memberId, routeId, backType));
}

void StoryUtil::LeaveTalks(SceneSchedulerPtr nextScheduler)
{
    // The counterpart of MakeTalks: the transition sets landscape again before the given page
    // follows.
    OpenPage(SnsTransitionSceneContext{.isLandScape = true, .nextScheduler = std::move(nextScheduler)},
             {.recordHistory = false, .preload = false});
}

std::string StoryUtil::GetStoryNumText(StoryType storyType, int storyId, int memberId, int eventId)
{
    if (storyType == StoryType::LOVE)
    {
        const DTOLoveStory* story = Master<LoveStoryMasterAccessor>().Find(memberId, storyId);
        return Message(Msg::STORY_CHAPTER_FORMAT, story->episode, story->number);
    }
    if (storyType == StoryType::KARESHI)
    {
        const DTOKareshiStory* story = Master<KareshiStoryMasterAccessor>().Find(memberId, storyId);
        // The chapter's id and the order within it fill the same two places as episode and number
        // of a love story.
        return Message(Msg::STORY_CHAPTER_FORMAT, story->chapterId, story->chapterOrder);
    }
    // Krs events leave here before the lookup, because their rows would otherwise supply a title
    // where no number is wanted.
    if (storyType != StoryType::EVENT || EventUtil::GetKind(eventId) == EventUtil::Kind::Krs)
        return {};
    const BaseDTOEventStory* story = FindEventStory(eventId, storyId);
    // In event rows storyTitle serves as the number and storyName as the title. In the love and
    // kareshi tables storyTitle is the title itself, so the two functions read different fields
    // for events.
    return story ? story->storyTitle : std::string();
}

std::string StoryUtil::GetStoryTitle(StoryType storyType, int storyId, int memberId, int eventId, bool isDuoChance)
{
    if (storyType == StoryType::LOVE)
        return Master<LoveStoryMasterAccessor>().Find(memberId, storyId)->storyTitle;
    if (storyType == StoryType::KARESHI)
        return Master<KareshiStoryMasterAccessor>().Find(memberId, storyId)->storyTitle;
    if (storyType != StoryType::EVENT)
        return {};
    // Here storyId belongs to the communication history, not to the story table, so this has to be
    // decided before the common lookup. For other kinds of event the flag has no effect.
    if (isDuoChance && EventUtil::GetKind(eventId) == EventUtil::Kind::Krs)
        return Master<EventKrsCommunicationHistoryMasterAccessor>().Find(eventId, storyId)->storyName;
    const BaseDTOEventStory* story = FindEventStory(eventId, storyId);
    return story ? story->storyName : std::string();
}
