#pragma once

#include "engine/base/Tween.h"
#include "engine/view/asset/AssetSource.h"
#include "engine/view/ui/Touch.h"

/// What a cell shows; lists derive their own.
struct FocusOnCellItemData
{
    virtual ~FocusOnCellItemData() = default;
    int id = 0;
};

/// Stands on the root of a cell's layout and shows the item that the list gives it.
class FocusOnCell : public Component
{
public:
    virtual void UpdateContent(const FocusOnCellItemData& itemData) = 0;
    /// 0 at the upper end of the list, 0.5 in its middle, 1 at the lower end.
    virtual void UpdatePosition(float position) = 0;
};

/// A drum: the item in its middle is the selected one. However it is turned, it comes to rest on an item.
class FocusOnScrollView final : public Component, public DragHandler
{
public:
    using Items = std::vector<std::shared_ptr<const FocusOnCellItemData>>;

    std::shared_ptr<const Layout> cellLayout;
    float _cellInterval = 0.2f; // from cell to cell, as a part of the list's height
    bool scrollSe = false;      // ticks when an item passes
    bool _loop = false;         // the first item follows the last
    FIELDS(Component, cellLayout, _cellInterval, scrollSe, _loop)

    void UpdateData(Items items);
    void OnSelectionChanged(std::function<void(int index)> callback) { _onSelectionChanged = std::move(callback); }

    /// -1 until something is selected.
    int SelectedIndex() const { return _selectedIndex; }
    /// The item that is nearest to the middle, also while the drum turns.
    int CurrentPosition() const;
    /// An index beyond the ends goes round, or counts for nothing when the list does not.
    void SelectCell(int index, double time = 0.35);
    void SelectNextCell() { SelectCell(_selectedIndex + 1); }
    void SelectPrevCell() { SelectCell(_selectedIndex - 1); }
    void SetLoop(bool isLoop) { _loop = isLoop; }
    /// The next SelectCell counts, whichever item it names.
    void ResetSelectedIndex() { _selectedIndex = -1; }

    void OnBeginDrag(const PointerEvent& event) override;
    void OnDrag(const PointerEvent& event) override;
    void OnEndDrag(const PointerEvent& event) override;

protected:
    void Update() override;

private:
    struct Cell
    {
        Ptr<FocusOnCell> view;
        std::shared_ptr<const FocusOnCellItemData> item; // what it shows
    };

    int Count() const { return static_cast<int>(_items.size()); }
    void UpdateSelection(int index);
    void ScrollTo(double position, double time);
    void SetPosition(double position);
    void MakeCells();

    Items _items;
    std::vector<Cell> _cells;
    std::function<void(int)> _onSelectionChanged;
    int _selectedIndex = -1;
    double _position = 0; // in items; in a loop it may be any number
    int _lastTick = 0;
    Tween _tween;
    float _dragY = 0;
    double _dragTime = 0;
    double _dragSpeed = 0; // items a second
};
