/*
 * Shows the rewards of an item gacha in one of two ways. A lone reward goes to a single icon in a
 * small popup, and any other number goes to the grid, sorted by the odds table of the bundle. Both
 * ways fill their icons through the same helper.
 */
#include "gacha/popup/ItemGachaResultPopup.h"

#include "controls/icon/IconUnitComponent.h"
#include "controls/list/GridView.h"
#include "gacha/rules/GachaOdds.h"
#include "masterdata/Master.h"

namespace
{
Task<> Show(IconUnitComponent& icon, const RewardModel& reward)
{
    return icon.SetData({.rewardType = static_cast<Constants::RewardType>(reward.type),
                         .masterId = reward.masterId,
                         .number = reward.number,
                         .eventId = reward.relationId});
}
} // namespace

class ItemGachaResultGridCell final : public WaitingListCell<RewardModel>
{
public:
    Ptr<IconUnitComponent> _iconUnit;
    FIELDS(ListCell, _iconUnit)

private:
    Task<> Fill(RewardModel reward) override { return Show(*_iconUnit, reward); }
};
COMPONENT(ItemGachaResultGridCell)

COMPONENT(ItemGachaResultPopup)

void ItemGachaResultPopup::SetData(const Data& data)
{
    const bool isSingle = data.rewards.size() == 1;
    _description->SetActive(data.isPresentBox);
    _single->GetNode().SetActive(isSingle);
    // An empty list counts as not single and leads to an empty grid, so front() below is reached
    // with exactly one reward.
    _gridView->GetNode().SetActive(!isSingle);
    if (isSingle)
    {
        Resize(PopupSizeType::SIZE_S);
        Show(*_single, data.rewards.front()).Forget();
        return;
    }

    std::map<int, int> ascOrders; // by master id
    // If several rows share a master id, emplace keeps the order of the first.
    for (const DTOGachaOddsReward& row : Master<GachaOddsRewardMasterAccessor>().All(data.gachaBundleId))
        ascOrders.emplace(GachaOdds::MasterIdOf(row), row.ascOrder);
    std::vector<RewardModel> rewards = data.rewards;
    // A reward without a row gets order 0 from operator[]; equal orders stay as they came.
    std::ranges::stable_sort(rewards, {}, [&](const RewardModel& reward) { return ascOrders[reward.masterId]; });
    _gridView->SetItems(std::move(rewards));
}
