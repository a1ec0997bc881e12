/*
 * Turns rows from the tables of the different shops into one common record, joined with the
 * player's purchase counts. Of does the reading; the two OnSale functions call it for each
 * available row and then sort the result with Order. The number of purchases is copied when the
 * line is built, while the holdings are asked of the user's data at each call. A line kept across
 * a purchase therefore still gives the old Remaining until it is built again.
 */
#include "shop/unit/ShopLine.h"

#include "api/userdata/EventUserShopItemCounter.h"
#include "api/userdata/UserCurrency.h"
#include "api/userdata/UserInfo.h"
#include "api/userdata/UserShopExchangeItemCounter.h"
#include "api/userdata/UserShopItemCounter.h"
#include "masterdata/SalePeriod.h"
#include "masterdata/tables/EventShopItem.h"
#include "masterdata/tables/Item.h"
#include "masterdata/tables/ShopExchange.h"
#include "masterdata/tables/ShopExchangeItem.h"
#include "masterdata/tables/ShopItem.h"
#include "masterdata/tables/ShopProduct.h"
#include "shop/ShopCommon.h"

using Constants::RewardType;

ShopLine ShopLine::Of(ShopType shopType, int shopId, int shopMasterId, int eventId)
{
    ShopLine line{.shopType = shopType,
                  .shopId = shopId,
                  .shopMasterId = shopMasterId,
                  .eventId = eventId,
                  .consumeItemId = Shop::premiumCurrencyId};
    // The row types share most field names but differ in those for price and limit, so each branch
    // passes these in together with its counter.
    const auto take = [&](const auto& row, int price, int limit, int times)
    {
        line.sort = row.sort;
        line.name = row.name;
        line.rewards = row.rewards;
        line.isDaily = row.isDaily == 1;
        line.endAt = row.endAt;
        line.price = price;
        line.numberLimit = limit;
        line.times = times;
        // Works only because the lambda is generic: for a row type without this field the branch
        // is dropped at compile time, and special stays empty.
        if constexpr (requires { row.special; })
            line.special = row.special;
    };

    if (shopType == ShopType::ITEM_SHOP)
    {
        const auto& row = Master<ShopItemMasterAccessor>().Require(shopMasterId);
        take(row, row.price, row.numberLimit, Store<UserShopItemCounter>().GetTimes(row.id));
    }
    else if (shopType == ShopType::EXCHANGE)
    {
        const auto& shop = Master<ShopExchangeMasterAccessor>().Require(shopId);
        const auto& row = *Master<ShopExchangeItemMasterAccessor>().Find(shopId, shopMasterId);
        take(row, row.cost, row.numberLimit, Store<UserShopExchangeItemCounter>().GetTimes(shopId, row.id));
        // An exchange names its own means of payment, which replaces the premium currency set at
        // the top. The other branches keep that default.
        line.consumeItemType = RewardType(shop.costType);
        line.consumeItemId = shop.costMasterId;
    }
    else if (shopType == ShopType::EVENT)
    {
        const auto& row = *Master<EventShopItemMasterAccessor>().Find(eventId, shopMasterId);
        take(row, row.price, row.upperLimit, Store<EventUserShopItemCounter>().GetTimes(eventId, row.id));
    }
    else
    {
        const auto& row = Master<ShopProductMasterAccessor>().Require(shopMasterId);
        // Any type not handled above is read as a product. A product without a counter counts as
        // bought 0 times.
        const auto counter = Store<UserCurrency>().GetProductCounter(row.id);
        take(row, row.price, row.numberLimit, counter ? counter->times : 0);
        line.quantity = row.quantity;
    }

    // Must follow the branches, since it needs their rewards. In an event, a first reward "Gem"
    // with number 5 gives "Gemx5" and with number 1 just "Gem"; elsewhere the number is left out.
    if (line.name.empty())
        if (const auto first = DataConvertUtil::FirstRewardData(line.rewards))
            line.name = shopType == ShopType::EVENT && first->number != 1
                            ? fmt::format("{}x{}", first->name, first->number)
                            : first->name;
    return line;
}

std::vector<ShopLine> ShopLine::OnSaleIn(int shopId)
{
    std::vector<ShopLine> lines;
    if (shopId == 0)
        for (const DTOShopItem* row : Master<ShopItemMasterAccessor>().GetAvailableItems())
            lines.push_back(Of(ShopType::ITEM_SHOP, 0, row->id));
    else
        for (const DTOShopExchangeItem* row : Master<ShopExchangeItemMasterAccessor>().GetAvailableItems(shopId))
            lines.push_back(Of(ShopType::EXCHANGE, shopId, row->id));
    Order(lines);
    return lines;
}

std::vector<ShopLine> ShopLine::OnSaleInEvent(int eventId)
{
    std::vector<ShopLine> lines;
    for (const DTOEventShopItem* row : Master<EventShopItemMasterAccessor>().GetAvailableItems(eventId))
        lines.push_back(Of(ShopType::EVENT, 0, row->id, eventId));
    Order(lines);
    return lines;
}

void ShopLine::Order(std::vector<ShopLine>& lines)
{
    // False sorts before true, so the sold-out flag outweighs the sort number: 3, 5 (sold out) and
    // 7 become 3, 7, 5. Lines with equal keys keep the order in which they were added.
    std::ranges::stable_sort(lines, {}, [](const ShopLine& line) { return std::pair(line.IsSoldOut(), line.sort); });
}

std::vector<DataConvertUtil::RewardData> ShopLine::Contents() const
{
    auto contents = DataConvertUtil::RewardList(rewards, true).rewardList;
    // Only products have a quantity. Their currency goes to the front because the views take the
    // first entry as the goods that were bought.
    if (quantity > 0)
        contents.insert(contents.begin(), {.rewardType = RewardType::CURRENCY,
                                           .masterId = Shop::premiumCurrencyId,
                                           .number = quantity,
                                           .name = Shop::CurrencyName()});
    return contents;
}

bool ShopLine::HasEnded() const
{
    return !IsOnSale("", endAt);
}

int ShopLine::HeldCost() const
{
    return UserInfo::GetUserRewardNumber(std::to_underlying(consumeItemType), consumeItemId);
}

int ShopLine::HeldGoods() const
{
    const auto first = DataConvertUtil::FirstRewardData(rewards);
    // Looks at the rewards alone, so the premium currency that Contents adds for a product is not
    // considered. Without a reward the answer is 0.
    return first ? UserInfo::GetUserRewardNumber(std::to_underlying(first->rewardType), first->masterId, eventId) : 0;
}

int ShopLine::AffordableCount() const
{
    // Whole purchases only: 250 held at a price of 100 gives 2. A price of 0 gives 0 and never
    // reaches the division.
    const int count = price > 0 ? HeldCost() / price : 0;
    // With 5 affordable and 3 remaining the result is 3; a count already past the limit gives 0,
    // not a negative number.
    return numberLimit > 0 ? std::clamp(Remaining(), 0, count) : count;
}

bool ShopLine::GroupsDigits() const
{
    // The item table is asked only when the cost is an item, as consumeItemId would otherwise be
    // looked up in the wrong table.
    return shopType != ShopType::EXCHANGE ||
           (consumeItemType == RewardType::ITEM && Master<ItemMasterAccessor>().IsPriceFormat(consumeItemId));
}
