#pragma once

#include "controls/list/ListCell.h"
#include "shell/popup/BasePopup.h"
#include "shop/unit/ShopLine.h"

class BaseButton;
class BaseText;
class IconBeforeAfterUnit;
class IconUnitComponent;
class ScrollRectView;

/// A line in a shop's grid. Its list tells of a wish to buy it as of a clicked item.
class ShopItemUnit : public ListCell<ShopLine>
{
public:
    using Data = ShopLine;

    Ptr<IconUnitComponent> _icon, _costIcon;
    Ptr<BaseText> _nameText, _specialText, _timeText, _remainingText, _priceText;
    Ptr<Node> _special, _soldOut, _newMark, _infoButton;
    Ptr<BaseButton> _buyButton;
    FIELDS(ListCell, _icon, _costIcon, _nameText, _specialText, _timeText, _remainingText, _priceText, _special,
           _soldOut, _newMark, _infoButton, _buyButton)

    void OnClickSoldOut();
    void OnClickInfo();

private:
    void UpdateContent(const ShopLine& line) override;
};

/// A row that shows a line as a whole, or one of its rewards.
class ShopItemSetDetailDataCellView : public ListCell<DataConvertUtil::RewardData>
{
public:
    Ptr<IconUnitComponent> _icon;
    Ptr<BaseText> _nameText, _specialText, _limitText;
    Ptr<Node> _information;
    bool _showItemUnit = true; // the icon
    FIELDS(ListCell, _icon, _nameText, _specialText, _limitText, _information, _showItemUnit)

    void SetMainData(const ShopLine& line);
    void UpdateContent(const DataConvertUtil::RewardData& reward) override;

private:
    void Started() override;
};

/// The holdings of what is bought and of what pays for it, before and after.
class ShopBalanceUnit : public Component
{
public:
    Ptr<IconBeforeAfterUnit> _buyItemBeforeAfterUnit, _costItemBeforeAfterUnit;
    FIELDS(Component, _buyItemBeforeAfterUnit, _costItemBeforeAfterUnit)

    void SetData(const ShopLine& line, int number, int buyItemBefore, int costItemBefore);
};

/// Lists what a package holds.
class ShopItemSetDetailPopup : public BasePopup
{
public:
    static inline const LayoutOf<ShopItemSetDetailPopup> LAYOUT{LayoutPopupName::SHOP_ITEM_DETAIL_POPUP};

    Ptr<BaseText> _packName;
    Ptr<ScrollRectView> _list;
    FIELDS(BasePopup, _packName, _list)

    void SetData(const ShopLine& line);
};

/// What the band shows after a single item was bought.
class ShopItemFinishUnit : public Component
{
public:
    static inline const LayoutOf<ShopItemFinishUnit> LAYOUT{"misc/prefabs/page/shop/shopitemfinishunit_prefab"};

    Ptr<BaseText> _buyMessage;
    Ptr<ShopItemSetDetailDataCellView> _detail;
    Ptr<ShopBalanceUnit> _balance;
    FIELDS(Component, _buyMessage, _detail, _balance)

    void SetData(const ShopLine& line, int number, int buyItemBefore, int costItemBefore);
};
