/*
 * Gathers rewards in three lists that live as long as the program, and shows them on request, one
 * popup after another. The Add functions append, and the show functions empty their lists with
 * std::exchange while they build the popups' parameters, so a second call without new rewards
 * opens nothing.
 */
#include "popup/reward/StoryReadRewards.h"

#include "engine/base/Wait.h"
#include "popup/reward/RewardListPopup.h"

namespace StoryReadRewards
{

namespace
{

constexpr double closingTime = 0.1667; // of a popup

std::vector<RewardModel> ordinary;
std::vector<RewardModel> special;
std::vector<RewardModel> ofEvents;

// The lists are taken by value because the coroutine goes on after its caller's temporaries are
// gone.
Task<> ShowInTurn(std::vector<RewardListPopup::InitParam> lists)
{
    std::erase_if(lists, [](const auto& list) { return list.rewards.empty(); });
    for (const auto& list : lists)
    {
        co_await RewardListPopup::ShowRewardListPopup(list);
        // Waits out the closing of one popup before the next opens, and after the last before the
        // caller goes on.
        co_await Delay(closingTime, TimeKind::Real);
    }
}

} // namespace

void AddReadReward(const std::vector<RewardModel>& reward)
{
    std::ranges::copy(reward, std::back_inserter(ordinary));
}

void AddReadSpReward(const std::vector<RewardModel>& reward)
{
    std::ranges::copy(reward, std::back_inserter(special));
}

void AddReadEventReward(const std::vector<RewardModel>& reward)
{
    std::ranges::copy(reward, std::back_inserter(ofEvents));
}

Task<> StoryReadReward()
{
    return ShowInTurn({{.title = Message(Msg::STORY_SPECIAL_READ_REWARD_TITLE),
                        .description = Message(Msg::STORY_SPECIAL_READ_REWARD),
                        .rewards = std::exchange(special, {})},
                       {.rewards = std::exchange(ordinary, {})}});
}

Task<> StoryEventReadReward()
{
    return ShowInTurn({{.rewards = std::exchange(ofEvents, {})}});
}

} // namespace StoryReadRewards
