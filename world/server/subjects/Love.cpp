#include "world/server/subjects/Love.h"

#include "api/endpoints/LoveRequests.h"
#include "api/endpoints/StoryRequests.h"
#include "core/util/YarboEnum.h"
#include "masterdata/Cells.h"
#include "masterdata/tables/KareshiChapter.h"
#include "masterdata/tables/KareshiStory.h"
#include "masterdata/tables/LoveRoute.h"
#include "masterdata/tables/Member.h"
#include "world/server/Handler.h"
#include "world/server/subjects/Battle.h"
#include "world/server/subjects/Story.h"

namespace server::love
{

namespace
{

constexpr const char* notYet = "このストーリーはまだ開放できません";

UserLoveRouteModel& Reached(Call& call, int memberId)
{
    return RowOf(call.State<Love>().user_love_route, &UserLoveRouteModel::memberId, memberId);
}

UserStoryMemberModel& Stories(Call& call, int memberId)
{
    return RowOf(call.State<Love>().user_story_member, &UserStoryMemberModel::memberId, memberId);
}

/// The talks and choices of the route before are forgotten.
void Release(Call& call, int memberId, const DTOLoveRoute& route)
{
    UserLoveRouteModel& reached = Reached(call, memberId);
    reached.releasedLoveRouteId = route.id;
    reached.readKeytalkIds.clear();
    reached.clearedBattleHints.clear();
    AddOnce(Stories(call, memberId).releasedStoryIds, route.releaseStoryId);
}

void ReleaseRoute(Call& call, const LoveRoutePost& post)
{
    ReleaseNextRoute(call, post.memberId, post.loveRouteId);
}

/// A talk of a route that lies behind may be read again, which changes nothing.
void ReadKeyTalk(Call& call, const LoveKeyTalkReadPost& post)
{
    const auto& routes = Master<LoveRouteMasterAccessor>().All(Known<MemberMasterAccessor>(post.memberId).id);
    const auto hasTalk = [&](const DTOLoveRoute& route)
    {
        return post.keytalkId != 0 &&
               Contains<int>({route.keytalkId1, route.keytalkId2, route.keytalkId3}, post.keytalkId);
    };
    const auto route = std::ranges::find_if(routes, hasTalk);
    UserLoveRouteModel& reached = Reached(call, post.memberId);
    Require(route != routes.end() && route->id <= reached.releasedLoveRouteId, "このトークはまだ読めません");
    if (route->id == reached.releasedLoveRouteId && AddOnce(reached.readKeytalkIds, post.keytalkId))
        Report(call, {Did::ReadKeyTalk, 1, post.keytalkId, post.memberId});
}

/// The route at whose turning point the player stands.
const DTOLoveRoute& TurningPoint(Call& call, int memberId, int routeId)
{
    const DTOLoveRoute& route = Known<LoveRouteMasterAccessor>(memberId, routeId);
    const UserLoveRouteModel& reached = Reached(call, memberId);
    Require(static_cast<LoveStoryType>(route.type) == LoveStoryType::Branch &&
                reached.releasedLoveRouteId == route.id && reached.clearedLoveRouteId < route.id,
            "いまは選べません");
    return route;
}

int BranchBattleOf(const DTOLoveRoute& route, const std::vector<int>& hintIds)
{
    const auto fits = [&](std::string_view needed)
    {
        return needed.empty() ||
               std::ranges::all_of(Cells::Ints(needed, '-'), [&](int hintId) { return Contains(hintIds, hintId); });
    };
    const auto ways = Cells::Split(route.turningpoint, '|');
    return Cells::Ints(route.branchBattleId, '|').at(std::ranges::find_if(ways, fits) - ways.begin());
}

void Judge(Call& call, const LoveTurningpointJudgePost& post, LoveTurningpointResponse& answer)
{
    const DTOLoveRoute& route = TurningPoint(call, post.memberId, post.loveRouteId);
    UserLoveRouteModel& reached = Reached(call, post.memberId);
    const auto talks = Master<LoveRouteMasterAccessor>().GetHintData(post.memberId, route.id);
    Require(post.hintIds.size() == talks.size(), "ヒントをひとつずつ選んでください");
    std::string choice;
    for (std::size_t i = 0; i < talks.size(); ++i)
    {
        Require(Contains(reached.readKeytalkIds, talks[i].keyTalkId), "先にすべてのキートークを読んでください");
        Require(Contains(talks[i].hints, post.hintIds[i]), "ヒントをひとつずつ選んでください");
        choice += (i == 0 ? "" : ",") + std::to_string(post.hintIds[i]);
    }
    Require(!Contains(reached.clearedBattleHints, choice), "この組み合わせはもう試しました");

    reached.occurrencedBranchBattleId = BranchBattleOf(route, post.hintIds);
    reached.occurrencedBranchBattleHint = choice;
    reached.flagRetryBranchBattle = 0;
    answer.user_love_route = {MakeRow(reached)}; // the page takes the first for this member's
}

void ResetTurningPoint(Call& call, const LoveRoutePost& post)
{
    TurningPoint(call, post.memberId, post.loveRouteId);
    UserLoveRouteModel& reached = Reached(call, post.memberId);
    reached.occurrencedBranchBattleId = reached.flagRetryBranchBattle = 0;
    reached.occurrencedBranchBattleHint.clear();
}

void ReleaseKareshiStory(Call& call, const StoryReleaseKareshiPost& post)
{
    RequireCurrent(call, post.memberId);
    const DTOKareshiStory& story = Known<KareshiStoryMasterAccessor>(post.memberId, post.storyId);
    Open(Known<KareshiChapterMasterAccessor>(story.chapterId));
    std::vector<int>& released =
        RowOf(call.State<Kareshi>().user_story_kareshi, &UserStoryMemberModel::memberId, post.memberId)
            .releasedStoryIds;
    for (const DTOKareshiStory& other : Master<KareshiStoryMasterAccessor>().All(post.memberId))
        if (other.chapterId == story.chapterId && other.chapterOrder == story.chapterOrder - 1)
            Require(Contains(released, other.id), notYet);
    Require(AddOnce(released, story.id), "すでに開放されています");
    Take(call, Goods(story.consumeItem), Reason::Story);
}

/// Once no route led to the tutorial's stories. Who read them then, or a later one, stands behind these routes, too.
void CatchUp(Call& call)
{
    for (const UserStoryMemberModel& stories : call.State<Love>().user_story_member)
    {
        UserLoveRouteModel& reached = Reached(call, stories.memberId);
        for (const DTOLoveRoute& route : Master<LoveRouteMasterAccessor>().All(stories.memberId))
        {
            if (static_cast<LoveStoryType>(route.type) == LoveStoryType::Normal &&
                Contains(stories.readStoryIds, route.releaseStoryId))
                reached.releasedLoveRouteId = std::max(reached.releasedLoveRouteId, route.id);
            else if (route.id >= reached.releasedLoveRouteId)
                continue;
            reached.clearedLoveRouteId = std::max(reached.clearedLoveRouteId, route.id);
        }
    }
}

/// routes MEMBER COUNT: so many of the member's routes are cleared, and their stories read
void PrepareRoutes(Call& call, Words& words)
{
    const int memberId = Known<MemberMasterAccessor>(words.Number()).id;
    const int count = words.Number();
    for (int i = 0; i < count; ++i)
    {
        const DTOLoveRoute& route = Master<LoveRouteMasterAccessor>().All(memberId).at(i);
        Release(call, memberId, route);
        Reached(call, memberId).clearedLoveRouteId = route.id;
        UserStoryMemberModel& stories = Stories(call, memberId);
        AddOnce(stories.readStoryIds, route.releaseStoryId);
        if (route.branchStoryId.empty())
            continue;
        Reached(call, memberId).readKeytalkIds = Master<LoveRouteMasterAccessor>().GetKeyTalkIds(memberId, route.id);
        for (const int storyId : {route.betweenStoryId, Cells::Ints(route.branchStoryId, '|').front()})
        {
            AddOnce(stories.releasedStoryIds, storyId);
            AddOnce(stories.readStoryIds, storyId);
        }
    }
}

/// turning MEMBER TALKS: the route after the cleared one is released, its story and so many of its key talks read
void PrepareTurningPoint(Call& call, Words& words)
{
    const int memberId = Known<MemberMasterAccessor>(words.Number()).id;
    const DTOLoveRoute& cleared = Known<LoveRouteMasterAccessor>(memberId, Reached(call, memberId).clearedLoveRouteId);
    const DTOLoveRoute& route = Known<LoveRouteMasterAccessor>(memberId, cleared.nextRouteId);
    Release(call, memberId, route);
    AddOnce(Stories(call, memberId).readStoryIds, route.releaseStoryId);
    for (const int talkId :
         Master<LoveRouteMasterAccessor>().GetKeyTalkIds(memberId, route.id) | std::views::take(words.Number()))
        Reached(call, memberId).readKeytalkIds.push_back(talkId);
}

const Subject subject({
    .endpoints = {Handles<LoveRouteReleaseRequest>(ReleaseRoute), Handles<LoveKeyTalkReadRequest>(ReadKeyTalk),
                  Handles<LoveTurningpointJudgeRequest>(Judge),
                  Handles<LoveTurningpointResetRequest>(ResetTurningPoint),
                  Handles<StoryReleaseKareshiRequest>(ReleaseKareshiStory)},
    .onLogin = CatchUp,
    .lines = {{"routes", PrepareRoutes}, {"turning", PrepareTurningPoint}},
});

} // namespace

void RequireCurrent(Call& call, int memberId)
{
    const DTOMember& member = Known<MemberMasterAccessor>(memberId);
    Require(Date(member.releaseAt) <= call.now && call.now <= Date(member.endAt), "このメンバーは選べません");
}

void ReleaseNextRoute(Call& call, int memberId, int routeId)
{
    RequireCurrent(call, memberId);
    auto& routes = Master<LoveRouteMasterAccessor>();
    const DTOLoveRoute& route = Known<LoveRouteMasterAccessor>(memberId, routeId);
    const UserLoveRouteModel& reached = Reached(call, memberId);
    Require(reached.releasedLoveRouteId < route.id, "すでに開放されています");

    const int cleared = reached.clearedLoveRouteId;
    const int next = cleared == 0 ? routes.All(memberId).front().id : routes.Find(memberId, cleared)->nextRouteId;
    Require(route.id == next && Date(route.startAt) <= call.now, notYet);
    for (const std::string_view piece : Cells::Split(route.conditionBattleId, '|'))
        if (const auto battleId = Cells::TryInt(piece))
            Require(battle::HasWonLoveBattle(call, *battleId), notYet);

    Take(call, Goods(route.consumeItem), Reason::Story);
    Release(call, memberId, route);
    Report(call, {Did::ReleaseRoute, 1, route.id, memberId});
}

void OpenRouteTo(Call& call, int memberId, int storyId)
{
    const auto* route = Master<LoveRouteMasterAccessor>().FindByReleaseStoryId(memberId, storyId);
    Require(route, notYet);
    Release(call, memberId, *route);
}

} // namespace server::love
