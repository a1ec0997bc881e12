#pragma once

#include "controls/list/ListCell.h"

using GridViewAlignment = ListAlignment;

/// Cells of one size, several in a line; the lines stand in the middle of the grid: ui/grid.
class GridView final : public ListView
{
public:
    /// Cells in a line.
    int StartAxisCellCount() const { return ShareLine(RoomAcross()).cells; }
    /// Of a cell's place; the cell keeps its own size.
    void SetCellSize(float width, float height) { ListView::SetCellSize({width, height}); }
    /// Back to that of the template.
    void SetLayoutCellSize() { ListView::SetCellSize({}); }
    /// For the cells that are made from now on.
    void SetScale(Vec3 scale) { GetContext().scale = scale; }

    FIELDS(ListView, _startAxisCellCount, _cellSpacing)

protected:
    Line ShareLine(float room) const override;

private:
    int _startAxisCellCount = 0; // 0: as many as fit
    float _cellSpacing = 0;
};
