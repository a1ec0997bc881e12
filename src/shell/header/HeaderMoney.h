#pragma once

#include "core/util/Door.h"
#include "engine/base/Node.h"

class BaseButton;
class BaseText;
namespace engine
{
class Image;
}

inline Door<Task<>()> showShopProductPopup("showShopProductPopup");

/// How many coins or how much premium currency the player has, always up to date: ui/money.
class HeaderMoney : public Component
{
public:
    MEMBER_ENUM(Kind, int, Coin, Total, Paid, Free, Item)

    /// For the kind Item, which shows what it is told.
    void SetItemImage(int itemId, int number);

    Task<> OnClickPurchaseShop() { return showShopProductPopup(); }

    FIELDS(Component, _kind, _icon, _countText, _buyButton)

protected:
    void Created() override;
    void Enabled() override { Refresh(); }

private:
    int Count() const;
    void Refresh();

    Kind _kind = Kind::Total;
    Ptr<Image> _icon;
    Ptr<BaseText> _countText;
    Ptr<BaseButton> _buyButton; // nothing is sold during the tutorial
    int _itemNumber = 0;
};
