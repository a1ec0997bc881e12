/*
 * Runs the dialog before a purchase or an exchange and the report after it.
 * ShowShopItemConfirmPopup asks and returns a number, the caller sends the request, and ShowBought
 * then tells the result. SetData fills what both modes share, then either leaves the rest to
 * OfferPurchase or turns the popup into a notice that can only be closed. The number selector is
 * visible just for single goods of an exchange.
 */
#include "shop/item/ShopItemConfirmPopup.h"

#include "controls/input/SelectionInputNumberUnit.h"
#include "controls/list/ScrollRectView.h"
#include "controls/sound/YarboSoundManager.h"
#include "controls/text/BaseText.h"
#include "engine/base/ComponentClass.h"
#include "masterdata/tables/Message.h"
#include "rules/RewardUtil.h"
#include "shell/header/HeaderMoney.h"
#include "shell/tooltip/PopBarTooltip.h"
#include "shop/ShopCommon.h"
#include "shop/unit/ShopUnits.h"

COMPONENT(ShopItemConfirmPopup, OnClickCommerceLaw)

Task<int> ShopItemConfirmPopup::ShowShopItemConfirmPopup(ShopLine line)
{
    const auto number = co_await Ask<ShopItemConfirmPopup>(std::move(line), ConfirmType::BUY_CONFIRM);
    // An answer of 0 comes from the button that leads to the product shop. No answer at all
    // doesn't equal 0, so nothing is opened then, though the caller gets 0 in both cases.
    if (number == 0)
        co_await showShopProductPopup();
    co_return number.value_or(0);
}

Task<> ShopItemConfirmPopup::ShowBought(ShopLine line, int number, int goodsBefore, int costBefore)
{
    line = ShopLine::Of(line.shopType, line.shopId, line.shopMasterId, line.eventId); // with its new count
    if (line.IsPackage())
        co_await OpenPopup<ShopItemConfirmPopup>(line, ConfirmType::FINISH_CONFIRM);
    else
        co_await PopBarTooltip::ShowBarTooltip(ShopItemFinishUnit::LAYOUT, line, number, goodsBefore, costBefore);
}

void ShopItemConfirmPopup::SetData(const ShopLine& line, ConfirmType confirmType)
{
    _line = line;
    const bool isExchange = line.shopType == ShopType::EXCHANGE;
    _regalButton->SetActive(!isExchange);
    _shopItemSetDetail->SetMainData(line);
    _itemBody->GetNode().SetActive(!line.IsPackage());
    _packageBody->GetNode().SetActive(line.IsPackage());
    _plusMinusUnit->GetNode().SetActive(isExchange && !line.IsPackage());
    if (line.IsPackage())
        _packageBody->SetItems(line.Contents());
    if (confirmType == ConfirmType::BUY_CONFIRM)
        return OfferPurchase();

    SetButtonType(std::to_underlying(PopupButtonType::NAGATIVE_BUTTON));
    SetNegativeButtonName(Message(Msg::COMMON_LABEL_CLOSE));
    SetTitle(Message(isExchange ? Msg::SHOP_EXCHANGE_FINISH_TITLE : Msg::SHOP_BUY_FINISH_TITLE));
    _buymessage->SetText(Message(isExchange ? Msg::SHOP_EXCHANGE_FINISH : Msg::SHOP_BUY_FINISH));
    YarboSoundManager::Instance().PlaySe("se_item");
}

void ShopItemConfirmPopup::OfferPurchase()
{
    const bool isExchange = _line.shopType == ShopType::EXCHANGE;
    const bool canBuy = _line.HeldCost() >= _line.price;
    // Outside an exchange, a shortage turns the positive button into the way to the product shop.
    // In an exchange it only disables the button, and pressing that one tells the shortage in a
    // tooltip.
    _gotoProductShop = !isExchange && !canBuy;
    SetTitle(Message(isExchange ? Msg::SHOP_EXCHANGE_CONFIRM_TITLE : Msg::SHOP_BUY_CONFIRM_TITLE));
    _buymessage->SetText(Message(isExchange ? Msg::SHOP_EXCHANGE_CONFIRM : Msg::SHOP_BUY_CONFIRM));
    _infomationText->SetText(canBuy ? "" : Shortage());
    if (isExchange || _gotoProductShop)
        SetPositiveButtonName(Message(isExchange ? Msg::SHOP_EXCHANGE : Msg::SHOP_GO_TO_PRODUCT));
    SetPositiveButtonEnable(canBuy || _gotoProductShop);
    // For a package _number keeps its initial 1, as no number is chosen.
    if (_line.IsPackage())
        return;

    // The upper end is at least 1, so the range stays valid when the player can't afford a single
    // one.
    _plusMinusUnit->SetNumber(1, std::max(_line.AffordableCount(), 1));
    Keep(_plusMinusUnit->CurrentNumber().Subscribe(
        [this](int number)
        {
            // GetAnswer returns this number. It must not fall to 0, which would be taken for the
            // way to the product shop.
            _number = std::max(number, 1);
            _itemBody->SetData(_line, _number, _line.HeldGoods(), _line.HeldCost());
        }));
}

std::string ShopItemConfirmPopup::Shortage() const
{
    return Message(Msg::SHOP_NOT_ENOUGH, RewardUtil::GetRewardInfo({_line.consumeItemType, _line.consumeItemId}).name);
}

Task<> ShopItemConfirmPopup::OnClickPositiveDisabled()
{
    Shop::Tell(Shortage());
    return {};
}

void ShopItemConfirmPopup::OnClickCommerceLaw()
{
    Shop::ShowLaw();
}
