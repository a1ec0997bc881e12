// The lane story event. A run goes through one lane: the love rank releases chapter after chapter, each takes one
// answer, and their hearts decide the ending.

#include "api/endpoints/EventMesBattleRequests.h"
#include "api/endpoints/EventMesRequests.h"
#include "api/endpoints/EventMesStoryRequests.h"
#include "masterdata/tables/EventMesLane.h"
#include "masterdata/tables/EventMesQuestStage.h"
#include "masterdata/tables/EventMesRewardEndLaneClear.h"
#include "masterdata/tables/EventMesRewardEndLaneTotal.h"
#include "masterdata/tables/EventMesRewardEndTotal.h"
#include "masterdata/tables/EventMesStoryConditionEndbranch.h"
#include "masterdata/tables/EventMesStoryEpisode.h"
#include "rules/EventMesStoryUtil.h"
#include "world/server/Handler.h"
#include "world/server/shared/EventRanking.h"
#include "world/server/shared/Events.h"
#include "world/server/subjects/EventChallenge.h"
#include "world/server/subjects/Story.h"

namespace server::eventMes
{
namespace
{

using Episode = DTOEventMesStoryEpisode;
using Run = EventMesUserStoryProcessModel;

constexpr int mostAnswers = 3;

struct LaneEvent : Record
{
    static constexpr const char* Name = "lane event";
    EventMesUserStatusModel event_mes_user_status;
    EventMesUserBattleModel event_mes_user_battle;
    Run event_mes_user_story_process;
    FIELDS(Record, event_mes_user_status, event_mes_user_battle, event_mes_user_story_process)
};

LaneEvent& Enter(Call& call, int eventId, During during = During::Pages)
{
    EnterEvent(call, eventId, EventKind::Mes, during);
    return call.EventState<LaneEvent>(eventId);
}

void Check(Call& call, const EventPostData& post, EventMesUserCheckResponseData& answer)
{
    AnswerUserCheck(call, post.eventId, Enter(call, post.eventId).event_mes_user_status, answer);
}

void Info(Call& call, const EventPostData& post, EventMesUserInfoResponse& answer)
{
    Enter(call, post.eventId);
    call.EventState<EventChoices>(post.eventId);
    call.EventState<EventChallenges>(post.eventId);
    answer.event_ranking_myself = OwnStanding(call, post.eventId);
}

// ---- The story ----

bool IsFinished(int eventId, const Run& run)
{
    return std::ranges::any_of(
        run.readStoryIds,
        [&](int storyId) { return Known<EventMesStoryEpisodeMasterAccessor>(eventId, storyId).endCategoryId != 0; });
}

void ChooseLane(Call& call, const EventMesLaneChoicePostData& post)
{
    LaneEvent& state = Enter(call, post.eventId);
    Run& run = state.event_mes_user_story_process;
    if (run.strategyLaneId != 0)
    {
        Require(IsFinished(post.eventId, run), "読み終わるまで、ほかのお話は選べません。");
        ++state.event_mes_user_status.loopCount;
    }
    run = {{run}, run.userId, Known<EventMesLaneMasterAccessor>(post.eventId, post.laneId).id};
}

void ReleaseInRun(Call& call, int eventId, Run& run, int storyId)
{
    AddOnce(run.releaseStoryIds, storyId);
    ReleaseEventStory(call, eventId, storyId);
}

void Release(Call& call, const EventMesStoryReleasePostData& post)
{
    LaneEvent& state = Enter(call, post.eventId);
    Run& run = state.event_mes_user_story_process;
    if (Contains(run.releaseStoryIds, post.storyId))
        return;
    const Episode* next = EventMesStoryUtil::GetNextChapter(post.eventId, run.strategyLaneId, run.readStoryIds);
    Require(next && next->id == post.storyId && !IsFinished(post.eventId, run), "この章はまだ開放できません。");
    const int rank =
        EventMesStoryUtil::GetLoveRank(post.eventId, static_cast<int>(PointsOf(call, post.eventId).all)).rank;
    Require(rank >= EventMesStoryUtil::GetReleaseRank(post.eventId, *next, state.event_mes_user_status.loopCount),
            "恋ランクが足りません。", Code::Lacking);
    ReleaseInRun(call, post.eventId, run, next->id);
}

/// What an answer is worth stands in the script, which only the game has; none is worth more than its chapter's share
/// of the full heart. The first one in a chapter counts for the run.
void Choose(Call& call, const EventMesStoryChoicePostData& post)
{
    Run& run = Enter(call, post.eventId).event_mes_user_story_process;
    Require(Contains(call.EventState<EventStories>(post.eventId).event_user_story.releasedStoryIds, post.storyId),
            "このストーリーはまだ読めません。");
    const int fullHeart = Master<EventMesStoryConditionEndbranchMasterAccessor>().FindMaxHeartPoint(post.eventId);
    const int laneId = Known<EventMesStoryEpisodeMasterAccessor>(post.eventId, post.storyId).laneId;
    const auto chapters = std::ranges::count(
        Master<EventMesStoryEpisodeMasterAccessor>().GetByLaneId(post.eventId, laneId), 0, &Episode::endCategoryId);
    const auto share = fullHeart / std::max<std::ptrdiff_t>(chapters, 1);
    Count(post.choiceId, mostAnswers);
    for (const int points : {post.heartPoint, post.hiddenPoint})
        Require(points >= 0 && points <= share, "この答えは選べません。");

    auto& histories = call.EventState<EventChoices>(post.eventId).event_mes_user_story_choice_history;
    AddOnce(RowOf(histories, &EventMesUserStoryChoiceHistoryModel::storyId, post.storyId).choiceIds, post.choiceId);

    const auto place =
        static_cast<std::size_t>(std::ranges::find(run.releaseStoryIds, post.storyId) - run.releaseStoryIds.begin());
    if (place == run.releaseStoryIds.size() || Contains(run.readStoryIds, post.storyId))
        return;
    run.choiceIds.resize(std::max(run.choiceIds.size(), place + 1));
    if (run.choiceIds[place] != 0)
        return;
    run.choiceIds[place] = post.choiceId;
    run.heartPoint += post.heartPoint;
    run.hiddenPoint += post.hiddenPoint;
}

/// The first branch that hearts and hidden hearts both fit, else the last one. A `hiddenMax` of 0 is no bound.
const Episode& EndingOf(int eventId, const Run& run)
{
    const auto& branches = Master<EventMesStoryConditionEndbranchMasterAccessor>().All(eventId);
    const auto* fitting = FirstWhere(branches,
                                     [&](const DTOEventMesStoryConditionEndbranch& branch)
                                     {
                                         return run.heartPoint >= branch.heartMin &&
                                                run.heartPoint <= branch.heartMax &&
                                                run.hiddenPoint >= branch.hiddenMin &&
                                                (branch.hiddenMax == 0 || run.hiddenPoint <= branch.hiddenMax);
                                     });
    const int category = (fitting ? *fitting : branches.back()).endCategory;
    const Episode* ending = EventMesStoryUtil::FindEnding(eventId, run.strategyLaneId, category);
    if (!ending)
        throw std::runtime_error(fmt::format("lane {} has no ending {}", run.strategyLaneId, category));
    return *ending;
}

/// For the ending itself, for the number of endings, and for the last one of its lane.
void RewardEnding(Call& call, int eventId, const Episode& ending, int clearEndCount)
{
    for (const auto& row : Master<EventMesRewardEndLaneClearMasterAccessor>().All(eventId))
        if (row.laneId == ending.laneId && row.endCategoryId == ending.endCategoryId)
            Grant(call, Goods(row.rewards), Reason::EventLaneClear);
    for (const auto& row : Master<EventMesRewardEndTotalMasterAccessor>().All(eventId))
        if (row.number == clearEndCount)
            Grant(call, Goods(row.rewards), Reason::EventLaneClear);

    const std::vector<int>& read = call.EventState<EventStories>(eventId).event_user_story.readStoryIds;
    for (const Episode* episode : Master<EventMesStoryEpisodeMasterAccessor>().GetByLaneId(eventId, ending.laneId))
        if (episode->endCategoryId != 0 && !Contains(read, episode->id))
            return;
    for (const auto& row : Master<EventMesRewardEndLaneTotalMasterAccessor>().All(eventId))
        if (row.laneId == ending.laneId)
            Grant(call, Goods(row.rewards), Reason::EventLaneClear);
}

/// Stories stay readable when the event is over. A reading from the collection does not move the run.
void Read(Call& call, const EventMesStoryReadPostData& post)
{
    const Episode& story = Known<EventMesStoryEpisodeMasterAccessor>(post.eventId, post.storyId);
    LaneEvent& state = call.EventState<LaneEvent>(post.eventId);
    if (story::ReadEventStory(call, post.eventId, story) && story.endCategoryId != 0)
        RewardEnding(call, post.eventId, story, ++state.event_mes_user_status.totalClearEndCount);

    Run& run = state.event_mes_user_story_process;
    if (post.isCollection || !Contains(run.releaseStoryIds, story.id) || !AddOnce(run.readStoryIds, story.id))
        return;
    if (story.endCategoryId == 0 &&
        !EventMesStoryUtil::GetNextChapter(post.eventId, run.strategyLaneId, run.readStoryIds))
        ReleaseInRun(call, post.eventId, run, EndingOf(post.eventId, run).id);
}

// ---- Battles ----

Stage StageOf(const auto& post)
{
    return EventStage(Known<EventMesQuestStageMasterAccessor>(post.eventId, post.battleId), post.eventId);
}

void DrawUniqueReward(Call& call, int eventId, int stageId, int wins)
{
    const DTOEventMesQuestStage& stage = Known<EventMesQuestStageMasterAccessor>(eventId, stageId);
    for (int win = 0; win < wins; ++win)
        if (call.chance.Percent(stage.uniqueRewardRate))
            Grant(call, Goods(stage.uniqueReward), Reason::Quest);
}

void Start(Call& call, const EventBattleStartPostData& post)
{
    Enter(call, post.eventId, During::Play);
    StartBattle(call, StageOf(post), post);
}

void End(Call& call, const EventBattleEndPostData& post, EventMesBattleEndResponseData& answer)
{
    LaneEvent& state = Enter(call, post.eventId, During::BattleEnd);
    const Stage stage = StageOf(post);
    if (!EndBattle(call, stage, post).isWon)
        return;
    if (AddOnce(state.event_mes_user_battle.clearBattleIds, post.battleId))
        PayFirstClear(call, stage);
    answer.event_battle_result = EarnPoints(call, stage);
    DrawUniqueReward(call, post.eventId, post.battleId, 1);
}

void Skip(Call& call, const EventBattleSkipPostData& post, EventMesBattleSkipResponseData& answer)
{
    LaneEvent& state = Enter(call, post.eventId, During::Play);
    const Stage stage = StageOf(post);
    Require(Contains(state.event_mes_user_battle.clearBattleIds, post.battleId),
            "クリアしたクエストだけスキップできます。");
    const Wins wins = SkipEventBattle(call, stage, post.deckNo, post.consumeItem);
    answer.event_battle_result = EarnPoints(call, stage, wins);
    DrawUniqueReward(call, post.eventId, post.battleId, wins.times);
}

// ---- Prepared players ----

/// lane EVENT LANE [HEARTS...]: he has seen the prologue and begins that lane; a chapter is read for each number, and
/// for one more its ending.
void PrepareLane(Call& call, Words& words)
{
    const int eventId = words.Number();
    const int laneId = words.Number();
    LaneEvent& state = Enter(call, eventId);
    AdvanceStatus(call, EnterEvent(call, eventId), state.event_mes_user_status.statusId);
    ChooseLane(call, {.eventId = eventId, .laneId = laneId});
    Run& run = state.event_mes_user_story_process;
    while (words.More())
    {
        const Episode* next = EventMesStoryUtil::GetNextChapter(eventId, laneId, run.readStoryIds);
        const int storyId = next ? next->id : run.releaseStoryIds.back();
        ReleaseInRun(call, eventId, run, storyId);
        Choose(call, {.eventId = eventId, .storyId = storyId, .choiceId = 1, .heartPoint = words.Number()});
        Read(call, {.eventId = eventId, .storyId = storyId});
    }
}

/// lane-stages EVENT STAGE...: he has cleared them
void PrepareStages(Call& call, Words& words)
{
    const int eventId = words.Number();
    while (words.More())
        AddOnce(Enter(call, eventId).event_mes_user_battle.clearBattleIds,
                Known<EventMesQuestStageMasterAccessor>(eventId, words.Number()).id);
}

const Subject subject({
    .endpoints = {Handles<EventMesUserCheckRequest>(Check), Handles<EventMesUserInfoRequest>(Info),
                  Handles<EventMesLaneChoiceRequest>(ChooseLane), Handles<EventMesStoryReleaseRequest>(Release),
                  Handles<EventMesStoryChoiceRequest>(Choose), Handles<EventMesStoryReadRequest>(Read),
                  Handles<EventMesBattleStartRequest>(Start), Handles<EventMesBattleEndRequest>(End),
                  Handles<EventMesBattleSkipRequest>(Skip)},
    .lines = {{"lane", PrepareLane}, {"lane-stages", PrepareStages}},
});

} // namespace
} // namespace server::eventMes
