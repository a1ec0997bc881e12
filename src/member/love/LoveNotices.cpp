/*
 * Works off what stories and battles have left behind for the love page, one popup at a time.
 * Rewards and opened battles wait as lists in LocalSaveLove, and a lost branch battle is read from
 * the member's love route in the user store. Entries that have been dealt with are taken out of
 * the local lists and the save is written at once, so a later call does not repeat them.
 */
#include "member/love/LoveNotices.h"

#include "api/endpoints/LoveRequests.h"
#include "api/localsave/LocalSaveLove.h"
#include "api/userdata/Store.h"
#include "api/userdata/UserInfo.h"
#include "masterdata/tables/Message.h"
#include "member/love/LoveWidgets.h"
#include "popup/reward/RewardListPopup.h"
#include "shell/contexts/QuestContexts.h"
#include "shell/page/OpenPage.h"
#include "shell/popup/MessagePopup.h"

namespace
{

// Runs on after ShowRetryPopupIfNeeded has ended, so it holds its own copies of the route and the
// callback. A popup that ends with neither yes nor a refusal changes nothing.
Task<> RetryOrGiveUp(MessagePopup& popup, UserLoveRouteModel reached, std::function<void()> onGivenUp)
{
    if (co_await popup.WaitForAnswer())
    {
        OpenPage(QuestDeckSceneContext{.stageType = BattleStageType::Branch,
                                       .memberId = reached.memberId,
                                       .battleId = reached.occurrencedBranchBattleId});
    }
    else if (popup.IsDeclined())
    {
        // Giving up is a matter for the server: the callback runs only after an ok answer, and
        // otherwise the route stays as it was.
        const auto answer = co_await LoveTurningpointResetRequest().Post(
            {.loveRouteId = reached.releasedLoveRouteId, .memberId = reached.memberId});
        if (answer.ok)
            onGivenUp();
    }
}

} // namespace

Task<> LoveNotices::ShowStoryRewards()
{
    if (LocalSaveLove::Instance().readStoryDataList.empty())
        co_return;
    std::vector<RewardModel> rewards;
    for (const auto& story : LocalSaveLove::Instance().readStoryDataList)
        rewards.insert(rewards.end(), story.reward.begin(), story.reward.end());
    // After the tutorial the list is emptied without a popup. During it, clearing waits until the
    // popup has ended.
    if (Store<UserInfo>().IsNotCompleteTutorial())
        co_await RewardListPopup::ShowRewardListPopup(
            {.title = Message(Msg::COMMON_TXT_REWARD_CONFIRM), .rewards = std::move(rewards)});
    LocalSaveLove::Instance().readStoryDataList.clear();
    LocalSaveLove::Instance().Save();
}

Task<> LoveNotices::ShowRetryPopupIfNeeded(int memberId, std::function<void()> onGivenUp)
{
    const auto reached = Store<UserLoveRoute>().GetByMemberId(memberId);
    // A member without a route row counts as having nothing to retry.
    if (!reached || reached->flagRetryBranchBattle != 1)
        co_return;
    const auto popup =
        co_await OpenPopup<MessagePopup>({.title = Message(Msg::COMMON_LABLE_CONFIRM),
                                          .message = Message(Msg::QUEST_RETRY_CONFIRMATION),
                                          .warning = Message(Msg::STORY_DIFFERENT_COMBINATION_NEW_BATTLE),
                                          .negativeName = Message(Msg::QUEST_GIVE_UP),
                                          .positiveName = Message(Msg::QUEST_RETRY),
                                          .isSpaceClickClose = false});
    // Not awaited, so the caller can go on while the question is still open.
    RetryOrGiveUp(*popup, *reached, std::move(onGivenUp)).Forget();
}

Task<> LoveNotices::ShowFaultStoryPopup()
{
    co_await Ask<MessagePopup>({.title = Message(Msg::STORY_TURNING_POINT_FAILED),
                                .message = Message(Msg::STORY_SELECT_ANOTHER_COMBINATION_AT_TURNING_POINT),
                                .buttons = MessagePopup::ShowButtonType::CLOSE_BUTTON,
                                .negativeName = Message(Msg::COMMON_LABEL_CLOSE),
                                .isSpaceClickClose = false});
}

Task<std::optional<LoveNotices::Battle>> LoveNotices::ShowUnlockedBattles()
{
    while (!LocalSaveLove::Instance().releaseBattleDataList.empty())
    {
        // Looked up anew in each round, because the list may have changed while the popup was
        // open.
        auto& waiting = LocalSaveLove::Instance().releaseBattleDataList;
        // Copied before the erase, which would leave a reference to the front entry dangling.
        const Battle battle{waiting.front().memberId, waiting.front().battleId};
        waiting.erase(waiting.begin());
        // Saved before the popup opens, so this battle is not announced again even if the player
        // never answers.
        LocalSaveLove::Instance().Save();
        // A yes leaves the rest waiting for the next call: of three battles with the second
        // accepted, the third stays in the list.
        if (co_await Ask<BattleUnlockedPopup>(battle.memberId, battle.battleId))
            co_return battle;
    }
    co_return std::nullopt;
}
