#pragma once

#include "controls/list/FocusOnScrollView.h"

class BaseText;

struct SimpleFocusOnCellItemData : FocusOnCellItemData
{
    SimpleFocusOnCellItemData(int itemId, std::string data) : value(std::move(data)) { id = itemId; }
    std::string value;
};

/// A text on a drum, the smaller the further it is from the middle: ui/drum.
class SimpleFocusOnCell final : public FocusOnCell
{
public:
    void UpdateContent(const FocusOnCellItemData& itemData) override;
    void UpdatePosition(float position) override;

    FIELDS(Component, _minScale, _text, _offsetY)

private:
    float _minScale = 0.5f;
    Ptr<BaseText> _text;
    float _offsetY = 120; // from the middle to an end
};
