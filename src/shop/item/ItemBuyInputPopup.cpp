/*
 * Lets the player choose how many of one line to buy, shows at each change what that costs and
 * leaves, and sends the purchase. SetData sets the range and subscribes to the number; a failed
 * request leaves the popup open.
 */
#include "shop/item/ItemBuyInputPopup.h"

#include "api/endpoints/ShopItemRequests.h"
#include "api/userdata/UserCurrency.h"
#include "controls/input/SelectionInputNumberUnit.h"
#include "controls/item/ItemIconNumberUnit.h"
#include "controls/item/ItemPossessionUnit.h"
#include "engine/base/ComponentClass.h"
#include "shop/ShopCommon.h"
#include "shop/unit/ShopLine.h"

COMPONENT(ItemBuyInputPopup)

void ItemBuyInputPopup::SetData(const Data& data)
{
    _row = data.masterData;
    const ShopLine line = ShopLine::Of(ShopType::ITEM_SHOP, 0, _row.id);
    _item->SetName(line.name);
    _item->SetInfo1(data.buyCountText);
    if (!line.IsPackage())
        _item->SetInfo2(std::to_string(line.HeldGoods()));

    // Keeps number * price within an int: at a price of 500, no more than 4294967 can be chosen. A
    // price of 0 counts as 1, to avoid a division by zero.
    const int countable = std::numeric_limits<int>::max() / std::max(_row.price, 1);
    _quantity->SetNumber(1, std::clamp(data.buyCount, 1, countable));
    Keep(_quantity->CurrentNumber().Subscribe([this](int number) { SetItemProcessionNumber(number); }));
}

void ItemBuyInputPopup::SetItemProcessionNumber(int number)
{
    const int cost = number * _row.price;
    const int left = Store<UserCurrency>().GetTotalCurrency() - cost;
    _currency->SetLeftData(Constants::RewardType::CURRENCY, Shop::premiumCurrencyId, cost, "お支払い");
    // A shortage is shown as 0, while the negative value itself disables the button.
    _currency->SetRightData(Constants::RewardType::CURRENCY, Shop::premiumCurrencyId, std::max(left, 0), "残り");
    SetPositiveButtonEnable(left >= 0);
}

Task<> ItemBuyInputPopup::OnClickPositive()
{
    if ((co_await ShopItemBuyRequest().Post({.shopItemId = _row.id, .number = _quantity->GetNumber()})).ok)
        Close(true);
}
