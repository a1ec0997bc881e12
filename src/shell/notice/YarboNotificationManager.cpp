/*
 * Receives two kinds of notices and shows them by different ways. Challenge notices go straight to
 * the current YarboNotification, which queues them; converted rewards wait in a queue here and
 * become tooltips, at most one every 1.25 seconds. Both ways need the _notification that
 * Initialize supplies. A page being asked for hides the banner but leaves both queues as they are.
 */
#include "shell/notice/YarboNotificationManager.h"

#include "engine/base/ComponentClass.h"
#include "rules/RewardUtil.h"
#include "shell/notice/YarboNotification.h"
#include "shell/page/YarboUiChangeSceneManager.h"
#include "shell/tooltip/YarboTooltipManager.h"

COMPONENT(YarboNotificationManager)

namespace
{

constexpr double conversionInterval = 1.25;

std::string ConversionText(const RewardModel& reward)
{
    RewardModel before = reward;
    // The fields with Converted in their names hold what the reward was before; the plain ones
    // hold what the player gets now.
    before.type = reward.typeConverted;
    before.masterId = reward.masterIdConverted;
    before.number = reward.numberConverted;
    before.relationId = reward.relationIdConverted;
    const auto name = [](const RewardModel& model)
    { return RewardUtil::GetRewardInfo(DataConvertUtil::RewardData::Of(model)).name; };
    // The number is that of the new reward: if A became five of B, the text is "AがBx5に変換されました".
    return fmt::format("{}が{}x{}に変換されました", name(before), name(reward), reward.number);
}

} // namespace

void YarboNotificationManager::OnAwake()
{
    Keep(YarboUiChangeSceneManager::onPageAskedFor.Subscribe([this] { HideAll(); }));
    Keep(Messages<ChallengeNotice>().Subscribe(
        [this](const ChallengeNotice& notice)
        {
            // A challenge notice that comes before the first Initialize is not kept, whereas a
            // converted reward is queued in any case.
            if (_notification)
                _notification->ResistChallengeNotification(notice);
        }));
    Keep(Messages<RewardConvertedNotice>().Subscribe([this](const RewardConvertedNotice& notice)
                                                     { _rewardConvertedNotificationQueue.push_back(notice.reward); }));
    Every(conversionInterval, [this] { RewardConvertedNotificationUpdate().Forget(); });
}

Task<> YarboNotificationManager::Initialize()
{
    // The new banners are built before the old ones go, so _notification stays usable during the
    // wait.
    const auto fresh = co_await YarboNotification::LAYOUT.Instantiate(GetNode());
    if (const auto old = std::exchange(_notification, fresh))
        old->GetNode().Destroy();
}

void YarboNotificationManager::HideAll()
{
    if (_notification)
        _notification->HideAll();
}

Task<> YarboNotificationManager::RewardConvertedNotificationUpdate()
{
    if (!_notification || _rewardConvertedNotificationQueue.empty())
        co_return;
    const auto& pages = *YarboUiChangeSceneManager::Instance();
    if (pages.GetChangeSceneStatus() != YarboUiChangeSceneManager::ChangeSceneStatus::FINISH)
        co_return;
    // Such a page drops all the rewards that wait, without showing them; a page with neither
    // setting leaves them for a later one.
    if (pages.IsCurrentSceneClearConvertedRewardNotification())
        _rewardConvertedNotificationQueue.clear();
    else if (pages.IsCurrentSceneRewardConvertedNotificationDisplay())
    {
        // Copied and taken out before the wait, because the timer goes on: the next call may come
        // while this tooltip is open, and must find the next reward instead of this one.
        const RewardModel reward = _rewardConvertedNotificationQueue.front();
        _rewardConvertedNotificationQueue.pop_front();
        co_await YarboTooltipManager::Instance()->ShowPopTooltip(ConversionText(reward));
    }
}
