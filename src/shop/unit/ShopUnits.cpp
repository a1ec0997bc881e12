/*
 * Fills the views of a shop line: the cell in the grid, the popup that lists a package's contents,
 * and the notice after a purchase. The cell's info button opens the popup with the cell's own
 * line, and the notice hands its data on to a detail row and a balance unit. The balance is
 * calculated from the amounts before the purchase, not read from the holdings, so the caller has
 * to note those amounts before it buys.
 */
#include "shop/unit/ShopUnits.h"

#include "controls/button/BaseButton.h"
#include "controls/icon/IconUnitComponent.h"
#include "controls/item/IconBeforeAfterUnit.h"
#include "controls/list/ScrollRectView.h"
#include "controls/sound/YarboSoundManager.h"
#include "controls/sprites/SpriteLoader.h"
#include "controls/text/BaseText.h"
#include "core/util/GameClock.h"
#include "core/util/StringUtil.h"
#include "engine/base/ComponentClass.h"
#include "masterdata/DateUtil.h"
#include "masterdata/tables/Message.h"
#include "shop/ShopCommon.h"

COMPONENT(ShopItemUnit, OnClickSoldOut, OnClickInfo)
COMPONENT(ShopItemSetDetailDataCellView)
COMPONENT(ShopBalanceUnit)
COMPONENT(ShopItemSetDetailPopup)
COMPONENT(ShopItemFinishUnit)

namespace
{

/// A single reward shows itself, anything else its own picture.
void ShowMainIcon(IconUnitComponent& icon, const ShopLine& line)
{
    const auto contents = line.Contents();
    // A product keeps its own picture even if it holds just one thing.
    const bool isSingle = line.shopType != ShopType::PRODUCT && contents.size() == 1;
    icon.SetStatusType(DisplayStatusType::MAX_STATUS);
    icon.showTooltip = isSingle;
    if (isSingle)
        return icon.SetData(contents.front()).Forget();
    // The picture stands for the line as a whole, so it carries no amount.
    icon.SetCountData("");
    icon.SetPackage(
            sprites::LoaderShop().GetShopItemIconPath(line.shopType, line.shopId, line.shopMasterId, line.eventId))
        .Forget();
}

std::string RemainingTime(const ShopLine& line)
{
    const std::string prefix = Message(Msg::COMMON_LABEL_REMAINING);
    // Compares calendar days, not hours. For an end on the 10th at 14:00, the 10th counts as the
    // last day from midnight on. The test for an empty end comes first, so that no empty date is
    // parsed.
    const bool isLastDayInEvent = line.shopType == ShopType::EVENT && !line.endAt.empty() &&
                                  DateUtil::StringToDateTime(line.endAt).Date() == GameClock::Now().Date();
    // A daily line counts down to the next reset, when it can be bought again. On an event's last
    // day the end of the line matters instead, so that case falls through to the date below.
    if (line.isDaily && !isLastDayInEvent)
        return DateUtil::RemainingTimeStr(DateUtil::GetNextResetTime(DateSwitchHourType::TYPE_01), prefix, "",
                                          Shop::endlessDays);
    return line.endAt.empty()
               ? ""
               : DateUtil::RemainingTimeStr(DateUtil::StringToDateTime(line.endAt), prefix, "", Shop::endlessDays);
}

std::string InYen(int price)
{
    return "¥" + StringUtil::ToPriceFormat(price);
}

std::string OneLine(std::string text)
{
    // Breaks are removed without a space in their place, so "A\nB" becomes "AB". The text is a
    // copy, and the line keeps its breaks.
    std::erase(text, '\n');
    return text;
}

} // namespace

void ShopItemUnit::UpdateContent(const ShopLine& line)
{
    const bool isSoldOut = line.IsSoldOut();
    const bool isProduct = line.shopType == ShopType::PRODUCT;
    ShowMainIcon(*_icon, line);
    _nameText->SetText(line.name);
    _special->SetActive(!line.special.empty());
    _specialText->SetText(line.special);
    _newMark->SetActive(line.isNew);
    _timeText->SetText(isSoldOut ? "" : RemainingTime(line));
    // A limit below 1 means no limit, and nothing is written. With a limit of 5 and 2 bought, 3
    // are shown as left.
    _remainingText->SetText(isSoldOut || line.numberLimit < 1 ? "" : fmt::format("あと{}個", line.Remaining()));
    _soldOut->SetActive(isSoldOut);
    _buyButton->SetEnable(!isSoldOut);
    // Counts the contents including a product's currency. Currency plus one reward therefore
    // brings up the button, although IsPackage, which counts rewards alone, would say no.
    _infoButton->SetActive(line.Contents().size() > 1);

    // Products are paid in yen, which is written into the price text, so they need no icon for the
    // cost.
    _costIcon->GetNode().SetActive(!isProduct);
    if (!isProduct)
        _costIcon->SetData(line.consumeItemType, line.consumeItemId).Forget();
    _priceText->SetText(isProduct ? InYen(line.price) : std::to_string(line.price));
}

void ShopItemUnit::OnClickSoldOut()
{
    Shop::Tell(Message(Msg::SHOP_SOLD_OUT));
}

void ShopItemUnit::OnClickInfo()
{
    OpenPopup<ShopItemSetDetailPopup>(GetItem()).Forget();
}

void ShopItemSetDetailDataCellView::Started()
{
    if (_showItemUnit)
        return;
    // Without the icon, the text area's left edge moves to 30; its other three offsets stay as
    // laid out.
    _icon->GetNode().SetActive(false);
    _information->SetOffsets({30, _information->OffsetMin().y}, _information->OffsetMax());
}

void ShopItemSetDetailDataCellView::SetMainData(const ShopLine& line)
{
    ShowMainIcon(*_icon, line);
    _nameText->SetText(OneLine(line.name));

    const bool isProduct = line.shopType == ShopType::PRODUCT;
    // For a product the price takes the place of the special text.
    _specialText->SetText(isProduct ? InYen(line.price) : line.special);
    const auto label = isProduct                             ? Msg::SHOP_PRODUCT_REMAINING_LABEL
                       : line.shopType == ShopType::EXCHANGE ? Msg::SHOP_EXCHANGE_REMAINING_LABEL
                                                             : Msg::SHOP_ITEM_REMAINING_LABEL;
    const std::string count = isProduct ? Message(Msg::SHOP_PRODUCT_REMAINING_COUNT, line.Remaining())
                                        : Message(Msg::SHOP_REMAINING_COUNT_VARIABLE, line.Remaining());
    // Shown only for a limited line. With a limit of 3 and 1 bought, the count reads 2.
    _limitText->SetText(line.numberLimit > 0 ? Message(label) + " " + count : "");
}

void ShopItemSetDetailDataCellView::UpdateContent(const DataConvertUtil::RewardData& reward)
{
    _icon->SetStatusType(DisplayStatusType::MAX_STATUS);
    // The icon gets a copy with the number 0, because the amount is written behind the name
    // instead, as in "Ticketx5".
    auto uncounted = reward;
    uncounted.number = 0;
    _icon->SetData(std::move(uncounted)).Forget();
    _nameText->SetText(fmt::format("{}x{}", OneLine(reward.name), reward.number));
}

void ShopBalanceUnit::SetData(const ShopLine& line, int number, int buyItemBefore, int costItemBefore)
{
    const auto show = [&](IconBeforeAfterUnit& unit, Constants::RewardType type, int id, int before, std::int64_t each)
    {
        constexpr std::int64_t most = std::numeric_limits<int>::max();
        // The sum is made in 64 bits and then limited to the range of int. 100 held plus 3
        // purchases of 5 gives 115, while 2,000,000,000 plus 200 purchases of 1,000,000 stops at
        // 2,147,483,647 instead of wrapping round.
        const auto after = static_cast<int>(std::clamp(before + each * number, -most, most));
        unit.SetData(sprites::LoaderReward().GetRewardAssetBundleAssetPath(type, id), before, after,
                     line.GroupsDigits())
            .Forget();
    };
    // Only the first content is balanced, even for a package. The line must have at least one, as
    // at throws otherwise.
    const auto goods = line.Contents().at(0);
    show(*_buyItemBeforeAfterUnit, goods.rewardType, goods.masterId, buyItemBefore, goods.number);
    // The negative price lets the same sum subtract: 100 held, 3 purchases at 30, leaves 10.
    show(*_costItemBeforeAfterUnit, line.consumeItemType, line.consumeItemId, costItemBefore, -line.price);
}

void ShopItemSetDetailPopup::SetData(const ShopLine& line)
{
    _packName->SetText(line.name);
    _list->SetItems(line.Contents());
}

void ShopItemFinishUnit::SetData(const ShopLine& line, int number, int buyItemBefore, int costItemBefore)
{
    auto goods = line.Contents().at(0);
    // The amount becomes the total of all purchases: 3 times a reward of 5 is shown as 15.
    goods.number *= number;
    _buyMessage->SetText(
        Message(line.shopType == ShopType::EXCHANGE ? Msg::SHOP_EXCHANGE_FINISH : Msg::SHOP_BUY_FINISH));
    // The order matters, since both calls write the icon and the name. The second replaces them
    // with the goods and their total, while the special and limit texts of the first remain.
    // Swapped, the total would be lost.
    _detail->SetMainData(line);
    _detail->UpdateContent(goods);
    _balance->SetData(line, number, buyItemBefore, costItemBefore);
    YarboSoundManager::Instance().PlaySe("se_item");
}
