/*
 * Fetches the gacha list and carries out draws for the gacha pages. The three draw routines take
 * the same path: record the cards held now, await the server, and on success hand the rewards to
 * the animation page; a failed answer yields false and opens no page. They share one signature, so
 * the confirmation popup can hold any of them as a plain function pointer. While the tutorial is
 * not complete, the list is built from the master tables and put into the stores instead of being
 * requested.
 */
#include "gacha/draw/GachaDraw.h"

#include "api/client/AnswerChanges.h"
#include "api/endpoints/GachaRequests.h"
#include "api/localsave/LocalSaveGacha.h"
#include "api/userdata/UserCard.h"
#include "api/userdata/UserInfo.h"
#include "masterdata/Master.h"
#include "masterdata/tables/Gacha.h"
#include "masterdata/tables/GachaTutorial.h"
#include "rules/TutorialManager.h"
#include "shell/contexts/GachaContexts.h"
#include "shell/page/OpenPage.h"
#include "shell/popup/YarboUiPopupManager.h"

namespace GachaDraw
{

namespace
{
void CreateTutorialData()
{
    // Both lists are complete before either store is updated, and the counts go in first, so that
    // a reader of the new gachas finds their counts already there.
    Rows<UserGachaModel> gachas;
    Rows<UserGachaCountModel> counts;
    for (const DTOGacha& row : Master<GachaMasterAccessor>().All())
    {
        if (row.type != TutorialDefine::GACHA_TYPE)
            continue;
        gachas.push_back(MakeRow(UserGachaModel::Of(row)));
        // One count row per detail, with just the two ids set. A gacha with three details gives
        // one gacha row and three count rows.
        for (const DTOGachaTutorial& detail : Master<GachaTutorialMasterAccessor>().All(row.id))
            counts.push_back(MakeRow<UserGachaCountModel>({.gachaId = row.id, .gachaDetailId = detail.id}));
    }
    Store<UserGachaCount>().Update(counts, false);
    Store<UserGacha>().Update(gachas, true);
}

/// What he has now is not new on the result page, even if the answer brings no card.
void RememberHeldCards()
{
    Store<UserCard>().UpdateMap({}, false);
}

int GroupIdOf(const GachaDetail& detail)
{
    return LocalSaveGacha::Instance().GetSelectGroupId(detail.gachaId);
}

void PlayDrawGachaAnimation(const GachaDetail& detail, std::vector<RewardModel> rewards, std::string transactionId)
{
    OpenPage(GachaAnimationSceneContext{.gachaId = detail.gachaId,
                                        .detailId = detail.detailId,
                                        .drawCount = detail.times,
                                        .Rewards = std::move(rewards),
                                        .transactionId = std::move(transactionId)},
             {.recordHistory = false});
}
} // namespace

Task<> GetGachaInfoTask()
{
    if (Store<UserInfo>().IsNotCompleteTutorial())
    {
        RememberHeldCards(); // for a draw that has waited over a restart
        co_return CreateTutorialData();
    }
    std::ignore = co_await GachaInfoRequest().Post({}); // else the list stays as it was
}

// The detail is taken by value because the coroutine still reads it after the await, when the
// caller's object may be gone.
Task<bool> ConfirmGachaDraw(GachaDetail detail)
{
    // Has to come before the request: the result page compares with this record to mark new cards,
    // and a record made after the answer could already hold the drawn ones.
    RememberHeldCards();
    const auto answer = co_await GachaDrawRequest().Post({.gachaId = detail.gachaId,
                                                          .gachaDetailId = detail.detailId,
                                                          .consumeRewardTypeId = detail.ConsumeRewardTypeId(),
                                                          .groupId = GroupIdOf(detail),
                                                          .timesForLog = detail.times,
                                                          .gachaOddsRewardId = detail.selectedOddRewardId});
    if (!answer.ok)
        co_return false;
    // More than one popup can be open here, since a choice gacha asks for confirmation from within
    // its list of cards.
    YarboUiPopupManager::Instance()->CloseAll();
    PlayDrawGachaAnimation(detail, answer->changes->reward, {});
    co_return true;
}

Task<bool> ConfirmGachaRetryDraw(GachaDetail detail)
{
    RememberHeldCards();
    const auto answer = co_await GachaRetryDrawRequest().Post({.gachaId = detail.gachaId,
                                                               .gachaDetailId = detail.detailId,
                                                               .consumeRewardTypeId = detail.ConsumeRewardTypeId()});
    if (answer.ok)
        PlayDrawGachaAnimation(detail, answer->changes->reward, answer->transactionId);
    co_return answer.ok;
}

Task<bool> ConfirmTutorialGachaDraw(GachaDetail detail)
{
    RememberHeldCards();
    const auto answer = co_await TutorialManager::UpdateTutorialClear(
        TutorialDefine::GACHA, {.gachaId = detail.gachaId,
                                .gachaDetailId = detail.detailId,
                                .consumeRewardTypeId = detail.ConsumeRewardTypeId(),
                                .groupId = GroupIdOf(detail)});
    // The result page needs this id: its commit popup sends it back to the server when the player
    // keeps the draw.
    if (answer.ok)
        PlayDrawGachaAnimation(detail, answer->changes->reward, answer->transactionId);
    co_return answer.ok;
}

} // namespace GachaDraw
