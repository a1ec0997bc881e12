/*
 * Builds the numbers of a picker's drum, fills the drum with them and moves each cell along with
 * the scrolling.
 */
#include "popup/form/DatePickCell.h"

#include "controls/text/BaseText.h"
#include "engine/base/ComponentClass.h"

#include <numeric>

COMPONENT(DatePickCell)

std::vector<int> DatePickCell::Numbers(int from, int to)
{
    // Both ends count, so 3 to 5 gives three numbers. An end before the start gives an empty list
    // instead of a negative size.
    std::vector<int> numbers(static_cast<std::size_t>(std::max(to - from + 1, 0)));
    std::iota(numbers.begin(), numbers.end(), from);
    return numbers;
}

int DatePickCell::Show(FocusOnScrollView& list, const std::vector<int>& numbers, int wanted)
{
    FocusOnScrollView::Items items;
    for (const int number : numbers)
        items.push_back(std::make_shared<DatePickCellItemData>(number));
    list.UpdateData(std::move(items));

    const auto found = std::ranges::find(numbers, wanted);
    const auto index = found == numbers.end() ? 0 : found - numbers.begin();
    list.ResetSelectedIndex();
    list.SelectCell(static_cast<int>(index), 0);
    // The numbers must not be empty, since the fallback to index 0 needs a first one.
    return numbers[static_cast<std::size_t>(index)];
}

void DatePickCell::UpdateContent(const FocusOnCellItemData& itemData)
{
    _date->SetText(std::to_string(dynamic_cast<const DatePickCellItemData&>(itemData).date));
}

void DatePickCell::UpdatePosition(float position)
{
    // With an offset of 120, position 0 gives 120, 0.5 gives 0 and 1 gives -120. Positions beyond
    // that range stay at the ends.
    GetNode().SetY(_offsetY - 2 * _offsetY * std::clamp(position, 0.f, 1.f));
}
