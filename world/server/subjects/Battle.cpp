/*
 * Runs the love, branch and material battles. Each kind turns its table row into a Stage, checks
 * at the start whether it is open, and leaves the battle itself to StartBattle, EndBattle and
 * SkipBattle. The outcome of a love or material battle goes through Note, which sets the marks in
 * the row and pays for what is new. A branch battle has no such marks: the love route's row says
 * which one is awaited, and wonBranchIds which ones have been won.
 */
#include "world/server/subjects/Battle.h"

#include "api/endpoints/BattleRequests.h"
#include "masterdata/Cells.h"
#include "masterdata/tables/BattleLoveBranch.h"
#include "masterdata/tables/BattleLoveMember.h"
#include "masterdata/tables/BattleMaterialQuest.h"
#include "masterdata/tables/BattleMaterialQuestStage.h"
#include "masterdata/tables/BattleMaterialQuestStageattribute.h"
#include "masterdata/tables/BattleMaterialTerm.h"
#include "masterdata/tables/LoveRoute.h"
#include "world/server/Handler.h"
#include "world/server/subjects/Love.h"

namespace server::battle
{
namespace
{

constexpr const char* notOpen = "このバトルはまだ遊べません";

// Love and material battles keep the same four marks in their rows.

bool HasAllMissions(const auto& marks)
{
    return marks.isCleardMission1 == 1 && marks.isCleardMission2 == 1 && marks.isCleardMission3 == 1;
}

/// The missions' reward comes once, with the last of the three; they need not be fulfilled in one battle.
std::vector<int> Note(Call& call, const Stage& stage, const Outcome& outcome, auto& marks, Reason missionReason)
{
    // The exchange sets the mark and gives its former value, so the first clear is paid just once;
    // after a loss the mark is not touched.
    if (outcome.isWon && std::exchange(marks.isFirstCleared, 1) == 0)
        PayFirstClear(call, stage);
    std::vector<int> fulfilled;
    const auto judge = [&](int number, const std::string& mission, int& mark)
    {
        // Notes a mission only when its mark was still 0. With mission 1 marked before and 1 and 3
        // fulfilled now, the list is {3} and the reward waits for mission 2.
        if (outcome.Fulfils(mission) && std::exchange(mark, 1) == 0)
            fulfilled.push_back(number);
    };
    judge(1, stage.row.mission1, marks.isCleardMission1);
    judge(2, stage.row.mission2, marks.isCleardMission2);
    judge(3, stage.row.mission3, marks.isCleardMission3);
    // Once all three marks are set, no later battle adds to the list, so the reward is not granted
    // again.
    if (!fulfilled.empty() && HasAllMissions(marks))
        Grant(call, Raised(stage.row.missionReward), missionReason);
    return fulfilled;
}

void Skip(Call& call, const Stage& stage, const auto& post, const auto& marks)
{
    Require(HasAllMissions(marks), "ミッションをすべて達成するとスキップできます");
    SkipBattle(call, stage, post.deckNo, post.skipNum, Item(stage.row.skipticketId, 1));
}

// Love battles. An answer has the one row of its battle, where the result page looks for it.

UserBattleLoveModel& LoveMarks(Call& call, const Stage& stage)
{
    // The reference points into a vector, so do not keep it while another row may be added.
    auto& marks = RowOf(call.State<Battles>().user_battle_love, &UserBattleLoveModel::battleId, stage.row.id);
    marks.userId = call.PlayerId();
    marks.memberId = stage.memberId;
    return marks;
}

/// A route opens a stage, and a win there its hard battle.
bool IsReleased(Call& call, int memberId, const DTOBattleLoveMember& battle)
{
    // A hard battle looks to the normal one of the same member and stage, which the table must
    // have, since its id is read at once.
    if (QuestDifficulty(battle.difficulty) == QuestDifficulty::HARD)
        return HasWonLoveBattle(
            call, Master<BattleLoveMemberMasterAccessor>().Find(memberId, battle.stageId, QuestDifficulty::NORMAL)->id);
    const auto* reached = FindRow(call.State<Love>().user_love_route, &UserLoveRouteModel::memberId, memberId);
    const auto* route =
        FirstWith(Master<LoveRouteMasterAccessor>().All(memberId), &DTOLoveRoute::releaseBattleId, battle.id);
    // Route ids must rise in the order in which routes are released: a battle that route 5
    // releases is open when the player has reached 5 or 7, but not at 4. Without a row for the
    // member, or a route that names the battle, it stays closed.
    return reached && route && reached->releasedLoveRouteId >= route->id;
}

void StartLove(Call& call, const BattleLoveStartPost& post, BattleLoveStartResponse& answer)
{
    const auto& battle = Known<BattleLoveMemberMasterAccessor>(post.memberId, post.battleId);
    Require(IsReleased(call, post.memberId, battle), notOpen);
    const Stage stage = LoveStage(post.memberId, post.battleId);
    StartBattle(call, stage, post);
    answer.user_battle_love = {MakeRow(LoveMarks(call, stage))};
}

void EndLove(Call& call, const BattleLoveEndPost& post, BattleLoveEndResponse& answer)
{
    const Stage stage = LoveStage(post.memberId, post.battleId);
    answer.clearMissions = NoteLoveBattle(call, stage, EndBattle(call, stage, post));
    answer.user_battle_love = {MakeRow(LoveMarks(call, stage))};
}

void SkipLove(Call& call, const BattleLoveSkipPost& post, BattleLoveSkipResponse& answer)
{
    const Stage stage = LoveStage(post.memberId, post.battleId);
    Skip(call, stage, post, LoveMarks(call, stage));
    answer.user_battle_love = {MakeRow(LoveMarks(call, stage))};
}

// Branch battles: the one that a turning point has led to.

Stage BranchStage(int memberId, int battleId)
{
    // The row is found by the battle's id alone; the member is tied to it by RouteAwaiting, which
    // both handlers call before they play the stage.
    return {Known<BattleLoveBranchMasterAccessor>(battleId), BattleStageType::Branch, memberId};
}

UserLoveRouteModel& RouteAwaiting(Call& call, const Stage& stage)
{
    auto* route = FindRow(call.State<Love>().user_love_route, &UserLoveRouteModel::memberId, stage.memberId);
    Require(route && route->occurrencedBranchBattleId == stage.row.id, notOpen);
    return *route;
}

/// From its start until it is won the battle is offered again, so also after a retire or a game that was closed.
void StartBranch(Call& call, const BattleLoveStartPost& post)
{
    const Stage stage = BranchStage(post.memberId, post.battleId);
    RouteAwaiting(call, stage).flagRetryBranchBattle = 1;
    StartBattle(call, stage, post);
}

/// Each of a route's branch battles has its story; the first is the success that ends the route.
void ReleaseBranchStory(Call& call, UserLoveRouteModel& reached, int battleId)
{
    const DTOLoveRoute& route = Known<LoveRouteMasterAccessor>(reached.memberId, reached.releasedLoveRouteId);
    const std::vector<int> battles = Cells::Ints(route.branchBattleId, '|');
    // Battles and stories are lists in the same order: with battles 31|32|33, battle 32 has place
    // 1 and so the second story. A battle that is not listed gets the place behind the last, where
    // at() throws if there are no more stories than battles.
    const std::size_t place = std::ranges::find(battles, battleId) - battles.begin();
    auto& stories = RowOf(call.State<Love>().user_story_member, &UserStoryMemberModel::memberId, reached.memberId);
    AddOnce(stories.releasedStoryIds, Cells::Ints(route.branchStoryId, '|').at(place));
    if (place == 0)
        reached.clearedLoveRouteId = route.id;
}

void EndBranch(Call& call, const BattleLoveEndPost& post)
{
    const Stage stage = BranchStage(post.memberId, post.battleId);
    UserLoveRouteModel& route = RouteAwaiting(call, stage);
    // After a loss the route goes on awaiting this battle, with its retry flag set, so it can be
    // started again.
    if (!EndBattle(call, stage, post).isWon)
        return;
    // wonBranchIds outlasts the route's marks, which are cleared below, so a branch battle that is
    // offered again pays no second first clear.
    if (AddOnce(call.State<Battles>().wonBranchIds, stage.row.id))
        PayFirstClear(call, stage);
    ReleaseBranchStory(call, route, stage.row.id);
    if (!route.occurrencedBranchBattleHint.empty())
        AddOnce(route.clearedBattleHints, std::exchange(route.occurrencedBranchBattleHint, {}));
    // 0 stands for no battle awaited; from here on RouteAwaiting refuses this one until it is set
    // again.
    route.occurrencedBranchBattleId = route.flagRetryBranchBattle = 0;
}

// Material battles: so many wins a day for each quest, with more drops on the day of their attribute.

Stage MaterialStage(const Call& call, const DTOBattleMaterialQuestStage& row)
{
    const auto* bonus = Master<BattleMaterialQuestStageattributeMasterAccessor>().Find(row.attribute);
    const bool isItsDay = bonus && bonus->dayOfWeek == call.now.DayOfWeek();
    // 100 is the plain rate, used also for an attribute without a bonus row. Start and end each
    // build their own stage, so EndBattle gets the percent of the day on which the battle ends.
    return {.row = row, .type = BattleStageType::Material, .dropPercent = isItsDay ? bonus->multipleDropReward : 100};
}

UserBattleMaterialModel& MaterialMarks(Call& call, int battleId)
{
    auto& marks = RowOf(call.State<Battles>().user_battle_material, &UserBattleMaterialModel::battleId, battleId);
    marks.userId = call.PlayerId();
    return marks;
}

/// A win opens the next difficulty of the same attribute.
bool IsReleased(Call& call, const DTOBattleMaterialQuestStage& stage)
{
    const auto isEasier = [&](const DTOBattleMaterialQuestStage& other)
    {
        return other.questId == stage.questId && other.attribute == stage.attribute &&
               other.difficulty == stage.difficulty - 1;
    };
    const auto* easier = FirstWhere(Master<BattleMaterialQuestStageMasterAccessor>().All(), isEasier);
    // Difficulty 3 needs a first clear of 2; the lowest one has none below it in the table and is
    // open from the start.
    return !easier || MaterialMarks(call, easier->id).isFirstCleared == 1;
}

// Gives a reference into the row, so that callers can add wins to it. Even reading begins the new
// day first, so wins of an earlier day are gone by then.
int& WinsOfToday(Call& call, int questId)
{
    auto& counter =
        RowOf(call.State<Battles>().user_battle_material_counter, &UserBattleMaterialCounterModel::questId, questId);
    if (BeginsNewDay(call, counter.resetAt, Reset::AtMidnight))
        counter.clearCount = 0;
    return counter.clearCount;
}

void RequireWinsLeft(Call& call, int questId, int wanted)
{
    const DTOBattleMaterialTerm* term = Master<BattleMaterialTermMasterAccessor>().GetActiveTerm();
    // Without an active term no quest matches, and the call is refused as closed.
    const auto* quest = FirstWhere(Master<BattleMaterialQuestMasterAccessor>().All(), [&](const auto& one)
                                   { return term && one.termId == term->id && one.questKind == questId; });
    Require(quest, "いまは期間外です", Code::Closed);
    // With a limit of 3 and 2 wins today, 1 more is allowed and 2 are not. Subtracting the wins
    // from the limit keeps a very large number wanted from overflowing, as a sum could.
    Require(wanted <= quest->numberLimit - WinsOfToday(call, questId), "今日の挑戦回数が足りません",
            Code::LimitReached);
}

void StartMaterial(Call& call, const BattleMaterialStartPost& post, BattleMaterialStartResponse& answer)
{
    const auto& row = Known<BattleMaterialQuestStageMasterAccessor>(post.battleId);
    Require(IsReleased(call, row), notOpen);
    RequireWinsLeft(call, row.questId, 1);
    StartBattle(call, MaterialStage(call, row), post);
    answer.user_battle_material = MaterialMarks(call, row.id);
}

void EndMaterial(Call& call, const BattleMaterialEndPost& post, BattleMaterialEndResponse& answer)
{
    const auto& row = Known<BattleMaterialQuestStageMasterAccessor>(post.battleId);
    const Stage stage = MaterialStage(call, row);
    const Outcome outcome = EndBattle(call, stage, post);
    // Wins count, not starts, and at the time of the end: a battle begun at 23:55 and won at 0:05
    // is one of the new day.
    if (outcome.isWon)
        ++WinsOfToday(call, row.questId);
    answer.clearMissions = Note(call, stage, outcome, MaterialMarks(call, row.id), Reason::MaterialMissionClear);
    answer.user_battle_material = {MakeRow(MaterialMarks(call, row.id))};
}

void SkipMaterial(Call& call, const BattleMaterialSkipPost& post, BattleMaterialSkipResponse& answer)
{
    const auto& row = Known<BattleMaterialQuestStageMasterAccessor>(post.battleId);
    RequireWinsLeft(call, row.questId, post.skipNum);
    Skip(call, MaterialStage(call, row), post, MaterialMarks(call, row.id));
    // Added after the skip, so that a refused one does not get this far; skipping 3 times counts
    // as 3 wins.
    WinsOfToday(call, row.questId) += post.skipNum;
    answer.user_battle_material = {MakeRow(MaterialMarks(call, row.id))};
}

void MarkAll(auto& marks)
{
    // Sets the marks and pays nothing, so a later win brings no first clear or mission reward.
    marks.isFirstCleared = marks.isCleardMission1 = marks.isCleardMission2 = marks.isCleardMission3 = 1;
}

/// cleared MEMBER BATTLE...
void PrepareLove(Call& call, Words& words)
{
    // The first number is the member, the rest are battles: cleared 3 101 102 marks 101 and 102
    // for member 3.
    for (const int memberId = words.Number(); words.More();)
        MarkAll(LoveMarks(call, LoveStage(memberId, words.Number())));
}

/// materials BATTLE...
void PrepareMaterial(Call& call, Words& words)
{
    while (words.More())
        MarkAll(MaterialMarks(call, Known<BattleMaterialQuestStageMasterAccessor>(words.Number()).id));
}

const Subject subject({
    .endpoints = {Handles<BattleLoveStartRequest>(StartLove), Handles<BattleLoveEndRequest>(EndLove),
                  Handles<BattleLoveSkipRequest>(SkipLove), Handles<BattleBranchStartRequest>(StartBranch),
                  Handles<BattleBranchEndRequest>(EndBranch), Handles<BattleMaterialStartRequest>(StartMaterial),
                  Handles<BattleMaterialEndRequest>(EndMaterial), Handles<BattleMaterialSkipRequest>(SkipMaterial),
                  Handles<BattleLoveRetireRequest>(RetireBattle)},
    .lines = {{"cleared", PrepareLove}, {"materials", PrepareMaterial}},
});

} // namespace

Stage LoveStage(int memberId, int battleId)
{
    return {Known<BattleLoveMemberMasterAccessor>(memberId, battleId), BattleStageType::Normal, memberId};
}

std::vector<int> NoteLoveBattle(Call& call, const Stage& stage, const Outcome& outcome)
{
    return Note(call, stage, outcome, LoveMarks(call, stage), Reason::BattleMissionClear);
}

bool HasWonLoveBattle(Call& call, int battleId)
{
    // FindRow, so that asking adds no row. A row alone proves no win, since it is there from the
    // first start on.
    const auto* marks = FindRow(call.State<Battles>().user_battle_love, &UserBattleLoveModel::battleId, battleId);
    return marks && marks->isFirstCleared == 1;
}

} // namespace server::battle
