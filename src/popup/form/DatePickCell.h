#pragma once

#include "controls/list/FocusOnScrollView.h"

class BaseText;

/// A year, a month or a day on its drum.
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

    static std::vector<int> Numbers(int from, int to);
    /// Fills a drum and selects the wanted number, or the first when it is not there; tells which it was.
    static int Show(FocusOnScrollView& list, const std::vector<int>& numbers, int wanted);

    void UpdateContent(const FocusOnCellItemData& itemData) override;
    void UpdatePosition(float position) override;
};
