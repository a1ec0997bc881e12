#pragma once

#include "masterdata/tables/ShopItem.h"
#include "shell/popup/BasePopup.h"

class ItemIconNumberLeftRightUnit;
class ItemPossessionUnit;
class SelectionInputNumberUnit;

/// Buys so many of a line of the item shop. Answers yes when they were bought.
class ItemBuyInputPopup : public BasePopup
{
public:
    static inline const LayoutOf<ItemBuyInputPopup> LAYOUT{"misc/prefabs/page/item/itembuyinputpopup_prefab"};

    struct Data
    {
        DTOShopItem masterData;
        int buyCount = 1; // the most that may be chosen
        std::string buyCountText;
    };

    Ptr<SelectionInputNumberUnit> _quantity;
    Ptr<ItemIconNumberLeftRightUnit> _currency;
    Ptr<ItemPossessionUnit> _item;
    FIELDS(BasePopup, _quantity, _currency, _item)

    void SetData(const Data& data);
    Task<> OnClickPositive() override;

private:
    void SetItemProcessionNumber(int number);

    DTOShopItem _row;
};
