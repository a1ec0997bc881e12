#pragma once

#include "controls/list/ListCell.h"

using ScrollRectViewAlignment = ListAlignment;

/// A list of rows, each as broad as the list and as long as its template: ui/list.
class ScrollRectView final : public ListView
{
public:
    /// Along the list.
    float GetCellSize() const { return CellSize().*Along(); }
    void SetCellSize(float size) { ListView::SetCellSize({size, size}); }
    /// Back to that of the template.
    void SetLayoutCellSize() { ListView::SetCellSize({}); }
};
