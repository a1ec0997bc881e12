/*
 * Works out whether a present can be had, and draws its cell from the result. HonoPresent asks the
 * user's stored counts and items anew on each call and keeps no result, so a refresh of the list
 * is enough to bring a cell up to date. UpdateContent turns the answers into button, closed icon
 * and costs, and OnClickDisable asks once more to word its tooltip.
 */
#include "event/campaign/HonoPresentListCell.h"

#include "api/userdata/CampaignHonoUserExchangeCounter.h"
#include "api/userdata/CampaignUserItem.h"
#include "controls/button/BaseButton.h"
#include "controls/icon/IconUnitComponent.h"
#include "controls/text/BaseText.h"
#include "masterdata/tables/Message.h"
#include "shell/tooltip/YarboTooltipManager.h"

COMPONENT(HonoPresentListCell, OnClickDisable)

namespace
{

std::vector<DataConvertUtil::RewardData> Goods(const std::string& text)
{
    return DataConvertUtil::RewardList(text).rewardList;
}

} // namespace

std::optional<int> HonoPresent::Remaining() const
{
    if (row.upperLimit == 0)
        return std::nullopt;
    // A limit of 5 with 3 exchanges leaves 2; should the count be above the limit, 0 is given, not
    // a negative number.
    return std::max(
        row.upperLimit - Store<CampaignHonoUserExchangeCounter>().GetExchangeCount(campaignId, memberId, row.id), 0);
}

bool HonoPresent::IsAffordable() const
{
    // Each kind of cost must be covered by itself; an empty cost is always affordable.
    return std::ranges::all_of(
        Goods(row.cost), [this](const auto& price)
        { return Store<CampaignUserItem>().GetNum(campaignId, price.masterId) >= price.number; });
}

int HonoPresent::CostKinds() const
{
    return static_cast<int>(Goods(row.cost).size());
}

void HonoPresentListCell::UpdateContent(const HonoPresent& present)
{
    _rewardIconName->SetText(present.row.name);
    ShowRewards(present.row);

    const std::optional<int> remaining = present.Remaining();
    _exchangeLimitText->SetText(remaining ? Message(Msg::SHOP_REMAINING_COUNT_VARIABLE, *remaining)
                                          : Message(Msg::COMMON_TXT_NO_UPLIMIT));
    // No limit is an empty optional, which is unequal to 0, so such a present depends on its cost
    // alone.
    _exchangeButton->SetEnable(remaining != 0 && present.IsAffordable());
    _closeIcon->SetActive(remaining == 0);

    const auto cost = Goods(present.row.cost);
    for (std::size_t index = 0; index < _consumeItemIcons.size(); ++index)
    {
        _consumeItemIcons[index]->GetNode().SetActive(index < cost.size());
        if (index < cost.size())
            _consumeItemIcons[index]
                ->SetData({.rewardType = cost[index].rewardType,
                           .masterId = cost[index].masterId,
                           .number = cost[index].number,
                           .campaignId = present.campaignId})
                .Forget();
    }
}

/// Several rewards are shown as one package.
void HonoPresentListCell::ShowRewards(const DTOCampaignHonoPresent& row)
{
    const auto rewards = Goods(row.rewards);
    // An empty list counts as a package too, so rewards[0] is read only when there is exactly one.
    const bool isPack = rewards.size() != 1;
    const std::string picture = "misc/textures/10_cpitem/" + row.image + "_png";
    _rewardIcon->SetPackageInfo(row.name, row.description, picture, isPack);
    _rewardCount->SetText(isPack ? "" : Message(Msg::COMMON_LABEL_X_COUNT, rewards[0].number));
    if (isPack)
    {
        _rewardIcon->SetCountData("");
        _rewardIcon->SetPackage(picture).Forget();
    }
    else
        _rewardIcon->SetData(rewards[0]).Forget();
}

Task<> HonoPresentListCell::OnClickDisable()
{
    // A used-up limit is named first, even when items are lacking too.
    co_await YarboTooltipManager::Instance()->ShowPopTooltip(GetItem().Remaining() == 0
                                                                 ? Message(Msg::COMMON_TXT_REACHED_EXCHANGE_LIMIT)
                                                                 : Message(Msg::COMMON_TXT_NOT_ENOUGH_ITEMS));
}
