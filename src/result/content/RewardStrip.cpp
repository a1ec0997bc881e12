/*
 * Builds a row of reward icons at scale 0, pops them in together and then settles them. Init comes
 * first and may take several frames. PopIn can be cut short, so Finalize must follow it to bring
 * the icons to full size and free the scrolling.
 */
#include "result/content/RewardStrip.h"

#include "controls/sound/YarboSoundManager.h"
#include "engine/base/ComponentClass.h"
#include "engine/base/Layout.h"
#include "engine/base/Tween.h"
#include "engine/base/Wait.h"
#include "engine/view/asset/AssetSource.h"
#include "engine/view/ui/ScrollArea.h"
#include "result/content/InGameRewardUnit.h"

COMPONENT(RewardStrip)

Task<> RewardStrip::Init(std::vector<RewardModel> rewards)
{
    constexpr std::size_t ICONS_A_FRAME = 10;
    for (const RewardModel& reward : rewards)
    {
        Node& icon = _rewardLayout->Instantiate(*_itemUnitRoot);
        icon.SetScale(0);
        _rewardUnits.emplace_back(&icon);
        // The icon's data is awaited before the next icon is made, so the row keeps the order of
        // the rewards.
        co_await icon.Get<InGameRewardUnit>()->SetData(
            {.reward = reward, .count = reward.number, .rewardDecoration = BattleRewards::DecorationOf(reward)});
        // Spreads a long list over several frames: 25 rewards pause after the 10th and the 20th.
        if (_rewardUnits.size() % ICONS_A_FRAME == 0)
            co_await NextFrame(DestroyToken());
    }
}

Task<> RewardStrip::PopIn(CancelToken skipToken)
{
    std::vector<Task<>> pops;
    for (const auto& icon : _rewardUnits)
        pops.push_back(Tween::Scale(*icon, 1, 0.2).SetEase(Ease::OutBack).Wait(skipToken, OnCancel::Stop));
    // One sound serves the whole row, and an empty row makes none.
    if (!pops.empty())
        YarboSoundManager::Instance().PlaySe("se_item");
    return WhenAll(std::move(pops));
}

void RewardStrip::Finalize()
{
    for (const auto& icon : _rewardUnits)
        icon->SetScale(1);
    _scrollRect->SetPosition({1, 0});
    // Lifted last, so the row cannot be scrolled while icons are still growing.
    _scrollBlocker->SetActive(false);
}
