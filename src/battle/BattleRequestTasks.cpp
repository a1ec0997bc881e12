/*
 * Tells the server that a battle starts, ends or is given up, with the request that fits its kind
 * of stage. The two Process functions are the way in: they wrap the requests in Settle, which
 * turns a failure into a refusal. Below them, Start and End fill a request and Send posts it, and
 * the outcome lands in the battle's model and `lastApiResponse`. The start has to come before the
 * end, since it first clears away a battle that is still open on the server.
 */
#include "battle/BattleRequestTasks.h"

#include "api/endpoints/BattleRequests.h"
#include "api/endpoints/EventKrsBattleRequests.h"
#include "api/endpoints/EventMesBattleRequests.h"
#include "api/endpoints/EventSmrBattleRequests.h"
#include "api/endpoints/TutorialRequests.h"
#include "api/userdata/Store.h"
#include "api/userdata/UserSupporter.h"
#include "battle/Battle.h"
#include "battle/StageKind.h"
#include "battle/log/QuestAnalyticsUtil.h"
#include "rules/EventCardUtil.h"

namespace
{
using BattlePtr = std::shared_ptr<Battle>;

bool HasPlayingBattle()
{
    return Store<UserBattleStatus>().HasPlayingBattle();
}

/// Each kind of post takes what it has a field for.
void FillStage(auto& post, const BattleInfo& stage)
{
    post.battleId = stage.battleId;
    // The check is made for each type of post while compiling, and the assignment is dropped where
    // the field does not exist, so one function serves all the posts.
    if constexpr (requires { post.memberId; })
        post.memberId = stage.memberId;
    if constexpr (requires { post.eventId; })
        post.eventId = stage.eventId;
}

void FillOutcome(auto& post, const Battle& battle)
{
    post.isBattleClear = battle.model.isClear ? 1 : 0;
    post.turn = battle.model.currentTurn;
    post.survivedNumber = battle.model.survivedNumber();
    post.analyticsBattleParams = QuestAnalyticsUtil::GetAnalyticsBattleParamsForEnd(battle.input.deckNo, battle.model);
}

/// Keeps the answer where it is told to, or notes the refusal.
template<class Request>
Task<> Send(BattlePtr battle, Request request, std::shared_ptr<const typename Request::Response>* kept = nullptr)
{
    // The coroutine owns `battle` and `request`, so both last through the wait. `kept` points into
    // the battle's own cache and stays valid for the same reason.
    auto answer = co_await request.Post();
    if (!answer.ok)
    {
        // Send raises this flag but does not lower it, so a refused retire still counts when
        // RetireAndStart looks at it.
        battle->model.isRefused = true;
        battle->model.lastApiErrorCode = answer.common.r;
        battle->model.lastApiErrorMessage = answer.common.ed;
    }
    else if (kept)
        *kept = std::make_shared<typename Request::Response>(std::move(answer.body));
}

template<class Request>
Task<> Start(const BattlePtr& battle)
{
    Request request;
    FillStage(request.requestBody, battle->input);
    request.requestBody.deckNo = battle->input.deckNo;
    // Without a borrowed card for this deck, both support fields keep the defaults of the post.
    if (const auto supporter = Store<UserSupporter>().GetByDeckNo(battle->input.deckNo))
    {
        request.requestBody.supportUserId = supporter->support_user.userId;
        request.requestBody.supportCardId = supporter->support_user_card.cardId;
    }
    return Send(battle, std::move(request));
}

template<class Request>
Task<> End(const BattlePtr& battle, std::shared_ptr<const typename Request::Response>& kept)
{
    Request request;
    FillStage(request.requestBody, battle->input);
    // The outcome is copied into the request before Send is called, so changes to the model during
    // the wait do not alter what is posted.
    FillOutcome(request.requestBody, *battle);
    return Send(battle, std::move(request), &kept);
}

Task<> StartStage(const BattlePtr& battle)
{
    switch (StageKindOf(battle->input))
    {
    case StageKind::Love:
        return Start<BattleLoveStartRequest>(battle);
    case StageKind::Branch:
        return Start<BattleBranchStartRequest>(battle);
    case StageKind::Material:
        return Start<BattleMaterialStartRequest>(battle);
    case StageKind::SmrQuest:
        return Start<EventSmrBattleStartRequest>(battle);
    case StageKind::SmrFlashBattle:
        return Start<EventSmrBattleFlashStartRequest>(battle);
    case StageKind::KrsQuest:
        return Start<EventKrsBattleQuestStartRequest>(battle);
    case StageKind::KrsDate:
        return Start<EventKrsBattleDateStartRequest>(battle);
    case StageKind::KrsSpecialDate:
        return Start<EventKrsBattleSpecialdateStartRequest>(battle);
    case StageKind::Mes:
        return Start<EventMesBattleStartRequest>(battle);
    case StageKind::Unknown:
        break;
    }
    // Nothing is sent for an unknown kind, and `isRefused` stays false, so the battle may begin.
    return {};
}

Task<> EndStage(const BattlePtr& battle)
{
    ApiResponseCache& cache = battle->lastApiResponse;
    // Worked out before the request is made, as the answer may change the player's cards and with
    // them the rate. Event id 0 means no event and leaves the rate as it was.
    if (const int eventId = battle->input.eventId)
        battle->eventBonusRate = EventCardUtil::GetTotalSpecialRate(eventId, battle->input.memberId);
    switch (StageKindOf(battle->input))
    {
    case StageKind::Love:
        return End<BattleLoveEndRequest>(battle, cache.normal);
    case StageKind::Branch:
        return End<BattleBranchEndRequest>(battle, cache.branch);
    case StageKind::Material:
        return End<BattleMaterialEndRequest>(battle, cache.material);
    case StageKind::SmrQuest:
        return End<EventSmrBattleEndRequest>(battle, cache.eventSmr);
    case StageKind::SmrFlashBattle:
        return End<EventSmrBattleFlashEndRequest>(battle, cache.eventSmrFlash);
    case StageKind::KrsQuest:
        return End<EventKrsBattleQuestEndRequest>(battle, cache.eventKrs);
    case StageKind::KrsDate:
        return End<EventKrsBattleDateEndRequest>(battle, cache.eventKrsDate);
    case StageKind::KrsSpecialDate:
        return End<EventKrsBattleSpecialdateEndRequest>(battle, cache.eventKrsSpecial);
    case StageKind::Mes:
        return End<EventMesBattleEndRequest>(battle, cache.eventMes);
    case StageKind::Unknown:
        break;
    }
    return {};
}

Task<> RetireAndStart(BattlePtr battle)
{
    // The answer to this retire is not kept, because it belongs to an earlier battle. If the
    // server refuses it, the start is not sent at all.
    if (HasPlayingBattle())
        co_await Send(battle, BattleLoveRetireRequest());
    if (!battle->model.isRefused)
        co_await StartStage(battle);
}

Task<> Finish(BattlePtr battle)
{
    // Checked before `isRetire`, so the tutorial reports its step however it ended.
    if (battle->model.isTutorial)
    {
        TutorialStepPost post;
        FillOutcome(post, *battle);
        // screen() throws Cancelled once the page is closed; Settle catches that, and its
        // StopIfLeaving then throws it again.
        battle->lastApiResponse.tutorial = co_await battle->screen().UpdateTutorialClear(std::move(post));
        // A null answer is the refusal here, as this request does not go through Send.
        battle->model.isRefused = !battle->lastApiResponse.tutorial;
    }
    else if (!battle->model.isRetire)
        co_await EndStage(battle);
    else if (HasPlayingBattle())
        co_await Send(battle, BattleLoveRetireRequest(), &battle->lastApiResponse.retire);
}

/// An error popup ends its request by cancellation. Unless its button leads to another page, the player would be left
/// on a battle that goes no further: that counts as a refusal.
Task<> Settle(BattlePtr battle, Task<> requests)
{
    try
    {
        // Success leaves at once, so the lines after the handlers run only for a failure or a
        // cancellation.
        co_await requests;
        co_return;
    }
    catch (const Cancelled&)
    {
    }
    catch (const std::exception& failure)
    {
        LogError("a request of the battle failed: {}", failure.what());
    }
    // Throws Cancelled when the player is leaving or the page is gone, and the flag below is then
    // not set. If the player stays, the next line marks the battle as refused and BattleExit finds
    // the way out. It stands outside the handlers because co_await is not allowed in them.
    co_await battle->StopIfLeaving();
    battle->model.isRefused = true;
}
} // namespace

Task<int> BattleLoveRetireTask::DirectExecute()
{
    if (!HasPlayingBattle())
        co_return 0;
    // Not wrapped in Settle, so a cancellation or an exception reaches the caller.
    co_return (co_await BattleLoveRetireRequest().Post()).common.r;
}

Task<bool> ProcessStartForServer(BattlePtr battle)
{
    // The tutorial is skipped here but not in ProcessEndForServer. A skipped start leaves
    // `isRefused` alone, so the answer is true unless it was set before.
    if (!battle->model.isTutorial && !battle->isOfflineMode)
        co_await Settle(battle, RetireAndStart(battle));
    co_return !battle->model.isRefused;
}

Task<> ProcessEndForServer(BattlePtr battle)
{
    // Not a coroutine itself: each of the two tasks takes its own share of the battle, which
    // therefore lives until they are done.
    return battle->isOfflineMode ? Task<>() : Settle(battle, Finish(battle));
}
