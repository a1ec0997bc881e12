#pragma once

#include "controls/list/ListCell.h"

class BaseText;
class IconUnitComponent;

/// A reward of which there are only so many: in a box, or among a flash battle's rare drops.
struct RewardStock
{
    std::string rewards;
    int count = 0; // that the player has got
    int max = 0;
};

/// The template is ui/event/smr/stock. It also serves outside a list.
class RewardStockCell : public ListCell<RewardStock>
{
public:
    Ptr<IconUnitComponent> _iconUnit;
    Ptr<BaseText> _itemNameText;
    Ptr<BaseText> _itemCountText;
    Ptr<Node> _GetIcon;
    FIELDS(ListCell, _iconUnit, _itemNameText, _itemCountText, _GetIcon)

    void UpdateContent(const RewardStock& stock) override;
};
