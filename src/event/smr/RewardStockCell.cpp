/*
 * Shows a limited reward and how much of it is left.
 */
#include "event/smr/RewardStockCell.h"

#include "controls/icon/IconUnitComponent.h"
#include "controls/text/BaseText.h"

COMPONENT(RewardStockCell)

void RewardStockCell::UpdateContent(const RewardStock& stock)
{
    const auto reward = DataConvertUtil::FirstRewardData(stock.rewards).value_or(DataConvertUtil::RewardData());
    _itemNameText->SetText(reward.name);
    // Counts down: 3 got of 10 reads "7/10", and at "0/10" the mark appears.
    _itemCountText->SetText(fmt::format("{}/{}", stock.max - stock.count, stock.max));
    _GetIcon->SetActive(stock.count == stock.max);
    _iconUnit->SetData(reward).Forget();
}
