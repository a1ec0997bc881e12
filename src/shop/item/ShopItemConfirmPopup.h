#pragma once

#include "shell/popup/BasePopup.h"
#include "shop/unit/ShopLine.h"

class BaseText;
class ScrollRectView;
class SelectionInputNumberUnit;
class ShopBalanceUnit;
class ShopItemSetDetailDataCellView;

/// Shows a line of the item shop, an exchange or an event's shop before it is bought, and a package afterwards too. It
/// sends nothing itself.
class ShopItemConfirmPopup : public BasePopup
{
public:
    static inline const LayoutOf<ShopItemConfirmPopup> LAYOUT{LayoutPopupName::SHOP_ITEM_CNFIRM_POPUP};

    enum class ConfirmType
    {
        BUY_CONFIRM = 0,
        FINISH_CONFIRM = 1,
    };

    Ptr<ShopItemSetDetailDataCellView> _shopItemSetDetail;
    Ptr<ShopBalanceUnit> _itemBody;
    Ptr<ScrollRectView> _packageBody;
    Ptr<SelectionInputNumberUnit> _plusMinusUnit;
    Ptr<BaseText> _buymessage, _infomationText;
    Ptr<Node> _regalButton;
    FIELDS(BasePopup, _shopItemSetDetail, _itemBody, _packageBody, _plusMinusUnit, _buymessage, _infomationText,
           _regalButton)

    /// How many the player wants; 0 also when he went on to buy premium currency.
    static Task<int> ShowShopItemConfirmPopup(ShopLine line);
    /// After the purchase: a package in this popup, a single item on a band with the holdings from before.
    static Task<> ShowBought(ShopLine line, int number, int goodsBefore, int costBefore);

    void SetData(const ShopLine& line, ConfirmType confirmType);
    int GetAnswer() const { return _gotoProductShop ? 0 : _number; }

    Task<> OnClickPositiveDisabled() override;
    void OnClickCommerceLaw();

private:
    void OfferPurchase();
    std::string Shortage() const;

    ShopLine _line;
    int _number = 1;
    bool _gotoProductShop = false;
};
