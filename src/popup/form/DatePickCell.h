#pragma once

#include "controls/list/FocusOnScrollView.h"

class BaseText;

/// A year or a month on its drum.
class DatePickCell final : public FocusOnCell
{
public:
    struct DatePickCellItemData : FocusOnCellItemData
    {
        explicit DatePickCellItemData(int date) : date(date) {}
        int date;
    };

    Ptr<BaseText> _date;
    float _offsetY = 120; // from the middle to an end
    FIELDS(Component, _date, _offsetY)

    void UpdateContent(const FocusOnCellItemData& itemData) override;
    void UpdatePosition(float position) override;
};
