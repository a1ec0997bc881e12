#include "api/endpoints/GachaRequests.h"
#include "api/endpoints/TutorialRequests.h"
#include "api/userdata/UserInfo.h"
#include "masterdata/tables/BattleLoveMember.h"
#include "masterdata/tables/LoveRoute.h"
#include "masterdata/tables/LoveStory.h"
#include "rules/TutorialManager.h"
#include "world/server/Handler.h"
#include "world/server/subjects/Battle.h"
#include "world/server/subjects/Gacha.h"
#include "world/server/subjects/Love.h"
#include "world/server/subjects/Profile.h"
#include "world/server/subjects/Story.h"

namespace server::tutorial
{

namespace
{

using enum TutorialDefine::TutorialNo;

constexpr const char* noSuchStep = "このチュートリアルはありません";

void Reach(Call& call, int step)
{
    const int last = Constant::TUTORIAL_COMPLETE_FLAG();
    Require(step >= 1 && step <= last, noSuchStep);
    call.User().tutorial = step;
    call.User().tutorialCompletedAt = step == last ? call.now.Format() : "";
}

int StoryId(int memberId, int episode, int number)
{
    const auto* story = FirstWhere(Master<LoveStoryMasterAccessor>().All(memberId), [&](const DTOLoveStory& row)
                                   { return row.episode == episode && row.number == number; });
    Require(story, noSuchStep);
    return story->id;
}

void Read(Call& call, int memberId, int episode, int number, TutorialStepResponse& answer)
{
    answer.releaseBattleId = story::ReadLoveStory(call, memberId, StoryId(memberId, episode, number));
}

void ReadPrologue(Call& call, int memberId, int number, TutorialStepResponse& answer)
{
    love::OpenRouteTo(call, memberId, StoryId(memberId, 0, number));
    Read(call, memberId, 0, number, answer);
}

void ReleaseRouteOf(Call& call, int memberId, int episode, int number)
{
    const auto* route =
        Master<LoveRouteMasterAccessor>().FindByReleaseStoryId(memberId, StoryId(memberId, episode, number));
    Require(route, noSuchStep);
    love::ReleaseNextRoute(call, memberId, route->id);
}

/// It costs no stamina, and counts as won however it went: the next story waits for it.
void WinFirstBattle(Call& call, int memberId, const TutorialStepPost& post, TutorialStepResponse& answer)
{
    const auto* battle = Master<BattleLoveMemberMasterAccessor>().Find(memberId, TutorialDefine::QUEST_STAGE_ID,
                                                                       QuestDifficulty::NORMAL);
    Require(battle, noSuchStep);
    const Stage stage = battle::LoveStage(memberId, battle->id);
    const Outcome outcome{
        .isWon = true, .turn = post.turn, .survivors = post.survivedNumber, .party = Party::Of(call, 1)};
    PayWins(call, stage, outcome.party);
    answer.clearMissions = battle::NoteLoveBattle(call, stage, outcome);
}

/// What the step stands for, by the rules that hold for it after the tutorial too.
void Do(Call& call, int step, const TutorialStepPost& post, TutorialStepResponse& answer)
{
    const int favorite = call.User().favoriteMemberId;
    switch (step)
    {
    case STORY_PROLOGUE_1:
        return ReadPrologue(call, Constant::TUTORIAL_COMMON_MEMBER_ID(), 1, answer);
    case SELECT_FAVORITE_MEMBER:
        love::RequireCurrent(call, post.favoriteMemberId);
        call.User().favoriteMemberId = post.favoriteMemberId;
        return profile::ShowCardOf(call, post.favoriteMemberId);
    case STORY_PROLOGUE_2:
        return ReadPrologue(call, favorite, 2, answer);
    case MYPAGE_TO_LOVE:
        return ReleaseRouteOf(call, favorite, 0, 3);
    case STORY_0:
        return Read(call, favorite, 0, 3, answer);
    case QUEST_INGAME:
        return WinFirstBattle(call, favorite, post, answer);
    case MEMBER_PAGE_TO_STORY:
        return ReleaseRouteOf(call, favorite, 1, 1);
    case STORY_1:
        return Read(call, favorite, 1, 1, answer);
    case GACHA:
        answer.transactionId = gacha::DrawOnTrial(call, post.gachaId, post.gachaDetailId);
        return;
    case GACHA_COMPLETE:
        return gacha::KeepTrialDraw(call, post.transactionId);
    default:
        return;
    }
}

/// Steps are cleared in order. One that was cleared before changes nothing, but the draw is repeated until it is kept.
void ClearStep(Call& call, const TutorialStepPost& post, TutorialStepResponse& answer)
{
    const int step = call.number;
    const int reached = call.User().tutorial;
    const bool isRedraw = step == GACHA && reached == GACHA;
    if (step >= 1 && step <= reached && !isRedraw)
        return;
    // The movie's page does not wait for its step, which may thus be lost with the page.
    const bool skipsMovie = step == COMPLETE && reached == GACHA_COMPLETE;
    Require(step == reached + 1 || isRedraw || skipsMovie, "チュートリアルを順に進めてください");
    Do(call, step, post, answer);
    Reach(call, step);
}

/// Only the tutorial draws on trial. Keeping its draw clears the step, or it could be drawn and kept without end.
void CommitDraw(Call& call, const GachaRetryCommitPostData& post)
{
    Require(call.User().tutorial == GACHA, "引き直せるガチャがありません");
    gacha::KeepTrialDraw(call, post.transactionId);
    Reach(call, GACHA_COMPLETE);
}

/// tutorial STEP: he is past it, without what the steps would have given
void PrepareStep(Call& call, Words& words)
{
    Reach(call, words.Number());
}

const Subject subject({
    .endpoints = {Handles<TutorialStepRequest>(ClearStep), Handles<GachaRetryCommitRequest>(CommitDraw)},
    .lines = {{"tutorial", PrepareStep}},
});

} // namespace

} // namespace server::tutorial
