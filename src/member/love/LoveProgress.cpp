/*
 * Works out a member's standing by comparing his route table with the ids the user store holds as
 * released and cleared. Nothing is kept between calls: the functions read the tables, the store
 * and the clock afresh. Route ids are compared by size, so they must grow along the route, and
 * several loops also rely on the table being in that order. The next step, the release check and
 * the lists share the same small lookups, which is why a change to one of those shows in several
 * places on the page.
 */
#include "member/love/LoveProgress.h"

#include "api/localsave/Entries.h"
#include "api/userdata/Store.h"
#include "api/userdata/UserLoveRoute.h"
#include "api/userdata/UserStoryMember.h"
#include "core/util/GameClock.h"
#include "masterdata/Cells.h"
#include "masterdata/DateUtil.h"
#include "masterdata/Master.h"
#include "masterdata/tables/BattleLoveMember.h"
#include "masterdata/tables/KareshiChapter.h"
#include "masterdata/tables/KareshiStory.h"
#include "masterdata/tables/LoveMessage.h"
#include "masterdata/tables/LoveRoute.h"
#include "rules/LoveUtil.h"

namespace LoveProgress
{

namespace
{

// With this many key talks read, the branch moves on from its key talks to the turning point.
constexpr std::size_t keyTalksOfBranch = 3;

const std::vector<DTOLoveRoute>& Routes(int memberId)
{
    return Master<LoveRouteMasterAccessor>().All(memberId);
}

// The row must exist, so callers rule out a route id of 0 before they come here.
const DTOLoveRoute& Route(int memberId, int routeId)
{
    return *Master<LoveRouteMasterAccessor>().Find(memberId, routeId);
}

// Gives 0 for a member without routes.
int FirstRouteId(int memberId)
{
    const auto first = std::ranges::min_element(Routes(memberId), {}, &DTOLoveRoute::id);
    return first == Routes(memberId).end() ? 0 : first->id;
}

// Keeps the table's order, so back() is the latest route that has begun. The pointers lead into
// the master table and are not copies.
std::vector<const DTOLoveRoute*> StartedRoutes(int memberId)
{
    std::vector<const DTOLoveRoute*> started;
    for (const DTOLoveRoute& route : Routes(memberId))
        if (DateUtil::StringToDateTime(route.startAt) <= GameClock::Now())
            started.push_back(&route);
    return started;
}

/// Blank before his first route.
UserLoveRouteModel Reached(int memberId)
{
    const auto reached = Store<UserLoveRoute>().GetByMemberId(memberId);
    return reached ? *reached : UserLoveRouteModel{};
}

bool IsBranch(const DTOLoveRoute& route)
{
    return route.type == std::to_underlying(LoveStoryType::Branch);
}

// Both conditions count: a route without a successor but with another schedule text is only the
// last one so far.
bool IsTheEnd(const DTOLoveRoute& route)
{
    return route.nextRouteId == 0 && route.nextStoryReleaseScheduleText == "completed";
}

bool IsRead(int memberId, int storyId)
{
    return Store<UserStoryMember>().IsStoryRead(memberId, storyId);
}

// The order of the cases matters. A waiting branch battle comes first, whatever has been read;
// then a branch whose story is read goes to its talks or its turning point; the rest is the
// route's own story. With the story read and no battle waiting, two read key talks give KeyTalk
// and three give TurningPoint.
NextSceneData GetNextSceneData(int memberId, const UserLoveRouteModel& reached, const DTOLoveRoute& route)
{
    if (IsBranch(route) && reached.occurrencedBranchBattleId != 0)
        return {LoveStoryState::Story, route.releaseStoryId, reached.occurrencedBranchBattleId};
    if (IsBranch(route) && IsRead(memberId, route.releaseStoryId))
        return {reached.readKeytalkIds.size() < keyTalksOfBranch ? LoveStoryState::KeyTalk
                                                                 : LoveStoryState::TurningPoint,
                route.releaseStoryId};
    return {LoveStoryState::Story, route.releaseStoryId};
}

} // namespace

// Tells apart three situations: no route has begun, the latest begun route is cleared, or there is
// one to play. Only the last leaves `end` empty.
NextStep GetNextStep(int memberId)
{
    const auto started = StartedRoutes(memberId);
    if (started.empty())
        return {.nextSceneData = {LoveStoryState::ComingSoon}, .end = LoveStoryState::ComingSoon};

    const UserLoveRouteModel reached = Reached(memberId);
    // The scene is filled in here too, but `end` marks that there is nothing to play, and the cost
    // stays empty.
    if (const DTOLoveRoute& last = *started.back(); reached.clearedLoveRouteId >= last.id)
        return {.routeId = last.id,
                .nextSceneData = GetNextSceneData(memberId, reached, last),
                .end = IsTheEnd(last) ? LoveStoryState::Completed : LoveStoryState::ComingSoon};

    // A released route that is not yet cleared is still the one to play. Once both ids agree, the
    // step moves to the successor: released 4 and cleared 4 with successor 5 give route 5, while
    // released 5 and cleared 4 also give route 5, but already paid for.
    const int released = reached.releasedLoveRouteId;
    const DTOLoveRoute* route = &Route(memberId, released > 0 ? released : FirstRouteId(memberId));
    if (released > 0 && released == reached.clearedLoveRouteId && route->nextRouteId > 0)
        route = &Route(memberId, route->nextRouteId);
    // The cost is shown only while the route is still to be released: with released 4, route 5
    // carries its price, and with released 5 the text is empty.
    return {.routeId = route->id,
            .nextSceneData = GetNextSceneData(memberId, reached, *route),
            .cost = released >= route->id ? "" : route->consumeItem};
}

// Looks one step past the cleared route. With route 4 cleared and 5 as its successor, only 5
// passes, and no longer once 5 is released.
bool ShouldReleaseLoveRoute(int memberId, int routeId)
{
    const UserLoveRouteModel reached = Reached(memberId);
    if (reached.releasedLoveRouteId >= routeId)
        return false;
    // Without a cleared route there is no row to take a successor from, so only the first route
    // qualifies.
    if (reached.clearedLoveRouteId == 0)
        return routeId == FirstRouteId(memberId);
    return routeId == Route(memberId, reached.clearedLoveRouteId).nextRouteId;
}

int GetForcePrayStoryId(int memberId)
{
    const int released = Reached(memberId).releasedLoveRouteId;
    const auto stories = Store<UserStoryMember>().GetByMemberId(memberId);
    // The released id is tested first, because the row lookup after it needs a real route.
    if (released == 0 || !stories || Route(memberId, released).branchStoryId.empty())
        return 0;
    // The ids are taken in the order of the text. For "11|12" with only 12 released, 12 is
    // returned until it has been read, and then 0.
    for (const int storyId : Cells::Ints(Route(memberId, released).branchStoryId, '|'))
        if (Entries::Contains(stories->releasedStoryIds, storyId) && !IsRead(memberId, storyId))
            return storyId;
    return 0;
}

// The last read row in table order wins. Rows with story 0 are passed over since 0 is the starting
// value, which LoveMemberArea::ChangeMember then looks up as a story id like the others.
int GetMessageStoryId(int memberId)
{
    int storyId = 0;
    for (const DTOLoveMessage& message : Master<LoveMessageMasterAccessor>().All(memberId))
        if (message.storyId != 0 && IsRead(memberId, message.storyId))
            storyId = message.storyId;
    return storyId;
}

bool IsBeforeBranch(int memberId)
{
    const int released = Reached(memberId).releasedLoveRouteId;
    const int next = released > 0 ? Route(memberId, released).nextRouteId : FirstRouteId(memberId);
    // The successor is 0 at the end of the route, so its existence is checked before its row is
    // fetched.
    return Master<LoveRouteMasterAccessor>().IsExistsId(memberId, next) && IsBranch(Route(memberId, next));
}

// False for a route that is no branch, without asking about talks or stories.
bool IsBetweenStoryDue(int memberId, int routeId)
{
    const DTOLoveRoute& route = Route(memberId, routeId);
    return IsBranch(route) && Store<UserLoveRoute>().IsAllKeyTalkRead(memberId, routeId) &&
           !IsRead(memberId, route.betweenStoryId);
}

// The id of the stage in the chosen difficulty, which can differ from the battle id named in the
// route. The master pointer must be set.
int BattleEntry::BattleId() const
{
    return battleStageMaster->id;
}

// Builds the list from the oldest route on, stops at the first entry that is still closed, and
// turns it round at the end. With route 1 cleared, and route 2 a branch whose own story is read
// but whose success story is not, the result is the closed success story, the story of 2, then the
// story of 1.
std::vector<StoryEntry> CreateLoveStoryDataList(int memberId)
{
    const auto stories = Store<UserStoryMember>().GetByMemberId(memberId);
    if (!stories || stories->releasedStoryIds.empty())
        return {};

    std::vector<StoryEntry> list;
    const auto started = StartedRoutes(memberId);
    for (const DTOLoveRoute* route : started)
    {
        // The tutorial leads past his first story, which is then open though unread.
        const bool isCleared = Reached(memberId).clearedLoveRouteId >= route->id;
        const bool isOpen = isCleared || IsRead(memberId, route->releaseStoryId);
        list.push_back({memberId, route->id, route->releaseStoryId, isOpen});
        // The closed entry itself stays in the list, so the player sees what comes next but
        // nothing beyond it.
        if (!isOpen)
            break;
        if (IsBranch(*route))
        {
            // The key talks get their row only after the whole branch is cleared.
            if (isCleared)
                list.push_back({memberId, route->id, route->releaseStoryId, true, LoveStoryState::KeyTalk});
            // The first id in the text is the story of success, so a branch row must name at least
            // one.
            const int successId = Cells::Ints(route->branchStoryId, '|').front();
            list.push_back({memberId, route->id, successId, IsRead(memberId, successId)});
            if (!list.back().isReleased)
                break;
        }
        // Only the latest begun route can announce more to come, and only if its text is neither
        // empty nor the mark of the end.
        if (route == started.back() && !route->nextStoryReleaseScheduleText.empty() && !IsTheEnd(*route))
            list.push_back({memberId, route->id, 0, true, LoveStoryState::ComingSoon});
    }
    std::ranges::reverse(list);
    return list;
}

std::vector<BattleEntry> CreateLoveBattleDataList(int memberId, QuestDifficulty difficulty)
{
    auto& battles = Master<BattleLoveMemberMasterAccessor>();
    const int cleared = Reached(memberId).clearedLoveRouteId;
    std::vector<BattleEntry> list;
    for (const DTOLoveRoute& route : Routes(memberId))
    {
        // Ends the loop rather than skipping, which is right only while the ids ascend.
        if (route.id > cleared)
            break;
        if (route.releaseBattleId == 0)
            continue;
        // Two lookups: the battle named in the route gives the stage, and the stage with the
        // wanted difficulty gives the battle to show.
        const auto* battle = battles.Find(memberId, battles.Find(memberId, route.releaseBattleId)->stageId, difficulty);
        list.push_back({.battleStageMaster = battle,
                        .userBattleData = BaseUserBattleModel(Store<UserBattleLove>().GetByBattleId(battle->id)),
                        .memberId = memberId,
                        .isReleased = LoveUtil::IsReleasedBattle(memberId, battle->id)});
    }
    std::ranges::reverse(list);
    return list;
}

// Chapters run from the back of their table to the front, while the stories inside a chapter keep
// the table's order.
std::vector<KareshiEntry> CreateKareshiStoryList(int memberId)
{
    auto& stories = Master<KareshiStoryMasterAccessor>();
    if (!stories.IsExists(memberId))
        return {};

    std::vector<KareshiEntry> list;
    for (const DTOKareshiChapter& chapter : Master<KareshiChapterMasterAccessor>().All() | std::views::reverse)
    {
        if (!DateUtil::IsBetween(chapter.startAt, chapter.endAt, GameClock::Now()))
            continue;
        const std::size_t start = list.size();
        for (const DTOKareshiStory& story : stories.All(memberId))
        {
            if (story.chapterId != chapter.id)
                continue;
            // The title goes in with the chapter's first story, so a chapter without stories for
            // this member leaves no empty heading.
            if (list.size() == start)
                list.push_back({.unitType = KareshiEntry::UnitType::ChapterTitle, .chapterTitle = chapter.name});
            list.push_back({.memberId = memberId,
                            .storyId = story.id,
                            .chapterId = story.chapterId,
                            .chapterOrder = story.chapterOrder,
                            .storyTitle = story.storyTitle,
                            .needKeys = story.consumeItem,
                            .reward = story.reward});
        }
    }
    return list;
}

// Routes that have not begun count as well. Ten routes with two branches among them give 10 + 2 *
// 2 = 14.
int CountLoveStories(int memberId)
{
    // A turning point adds its key talks and the story of its success.
    return static_cast<int>(std::ssize(Routes(memberId)) + 2 * std::ranges::count_if(Routes(memberId), IsBranch));
}

// False too when the store has no entry for the member.
bool IsKareshiStoryReleased(int memberId, int storyId)
{
    const auto stories = Store<UserStoryKareshi>().GetByMemberId(memberId);
    return stories && Entries::Contains(stories->releasedStoryIds, storyId);
}

bool IsKareshiStoryInReach(const KareshiEntry& story)
{
    // The predecessor must be in the same chapter and one lower in order: order 3 needs order 2 to
    // be released, whereas order 1 needs nothing.
    const auto opensIt = [&](const DTOKareshiStory& other)
    {
        return other.chapterId == story.chapterId && other.chapterOrder == story.chapterOrder - 1 &&
               IsKareshiStoryReleased(story.memberId, other.id);
    };
    return story.chapterOrder == 1 ||
           std::ranges::any_of(Master<KareshiStoryMasterAccessor>().All(story.memberId), opensIt);
}

} // namespace LoveProgress
