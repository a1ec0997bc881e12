/*
 * Shows a cell's text and fits its size and height to its position on the drum.
 */
#include "controls/list/SimpleFocusOnCell.h"

#include "controls/text/BaseText.h"
#include "engine/base/ComponentClass.h"

COMPONENT(SimpleFocusOnCell)

void SimpleFocusOnCell::UpdateContent(const FocusOnCellItemData& itemData)
{
    _text->SetText(dynamic_cast<const SimpleFocusOnCellItemData&>(itemData).value);
}

void SimpleFocusOnCell::UpdatePosition(float position)
{
    // Position 0.5 gives full scale, 0 and 1 give 0.75 with _minScale at 0.5; the height runs from
    // _offsetY down to -_offsetY.
    GetNode().SetScale(1 + std::min(std::abs(0.5f - position), 1.0f) * (_minScale - 1));
    GetNode().SetY(_offsetY - 2 * _offsetY * std::clamp(position, 0.0f, 1.0f));
}
