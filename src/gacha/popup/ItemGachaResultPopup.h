#pragma once

#include "api/userdata/RewardModel.h"
#include "shell/popup/BasePopup.h"

class GridView;
class IconUnitComponent;

/// What a gacha of items gave, in the order of its odds.
class ItemGachaResultPopup final : public BasePopup
{
public:
    static inline const LayoutOf<ItemGachaResultPopup> LAYOUT{LayoutPopupName::ITEM_GACHA_RESULT_POPOP};

    struct Data
    {
        int gachaBundleId = 0;
        bool isPresentBox = false; // some of it went there
        std::vector<RewardModel> rewards;
    };
    void SetData(const Data& data);

    FIELDS(BasePopup, _gridView, _single, _description)

private:
    Ptr<GridView> _gridView;
    Ptr<IconUnitComponent> _single;
    Ptr<Node> _description;
};
