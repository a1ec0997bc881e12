/*
 * Works out how many cells of fixed size share a grid line and centres that line; RecyclingList
 * asks for this at each layout.
 */
#include "controls/list/GridView.h"

#include "engine/base/ComponentClass.h"

COMPONENT(GridView)

RecyclingList::Line GridView::ShareLine(float room) const
{
    const float breadth = CellSize().*Across();
    const float step = std::max(breadth + _cellSpacing, 1.0f);
    // The last cell needs no spacing after it: room 320, breadth 100 and spacing 10 give 330.01 /
    // 110, so 3 cells.
    const int fitting = std::max(1, static_cast<int>((room + _cellSpacing + 0.01f) / step));
    const int cells = _startAxisCellCount > 0 ? _startAxisCellCount : fitting;
    return {.cells = cells,
            .start = (room - step * static_cast<float>(cells) + _cellSpacing) / 2,
            .step = step,
            .breadth = breadth,
            .resizesCells = false};
}
