#include "popup/form/DatePickCell.h"

#include "controls/text/BaseText.h"
#include "engine/base/ComponentClass.h"

COMPONENT(DatePickCell)

void DatePickCell::UpdateContent(const FocusOnCellItemData& itemData)
{
    _date->SetText(std::to_string(dynamic_cast<const DatePickCellItemData&>(itemData).date));
}

void DatePickCell::UpdatePosition(float position)
{
    GetNode().SetY(_offsetY - 2 * _offsetY * std::clamp(position, 0.f, 1.f));
}
