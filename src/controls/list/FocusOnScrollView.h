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

/// What the list shares with its cells.
struct FocusOnCellContext
{
    int SelectedIndex = -1;
    std::function<void(int index, double duration)> OnCellClicked;
};

/// Stands on the root of a cell's layout and shows the item that the list gives it.
class FocusOnCell : public Component
{
public:
    /// For a new item, and whenever another one is selected.
    virtual void UpdateContent(const FocusOnCellItemData& itemData) = 0;
    /// 0 at the upper or left end of the list, 0.5 in its middle, 1 at the other end. The cell places itself.
    virtual void UpdatePosition(float position) = 0;

    int Index() const { return _index; }
    const FocusOnCellContext& GetContext() const { return *_context; }
    bool IsSelected() const { return _context->SelectedIndex == _index; }
    /// For a button of the cell: turns it into the middle.
    void OnClickCell();

private:
    friend class FocusOnScrollView;
    const FocusOnCellContext* _context = nullptr; // of the list, which outlives its cells
    int _index = -1;
};

/// A drum: the item in its middle is the selected one. However it is turned, it comes to rest on an item.
class FocusOnScrollView final : public Component, public DragHandler
{
public:
    using Items = std::vector<std::shared_ptr<const FocusOnCellItemData>>;

    static constexpr double ANIMATION_DURATION = 0.35;

    std::shared_ptr<const Layout> cellLayout;
    bool _horizontal = false;
    float _cellInterval = 0.2f; // from cell to cell, as a part of the list's length
    bool scrollSe = false;      // ticks when an item passes
    bool _loop = false;         // the first item follows the last
    FIELDS(Component, cellLayout, _horizontal, _cellInterval, scrollSe, _loop)

    void UpdateData(Items items);
    template<std::derived_from<FocusOnCellItemData> Item>
    void UpdateData(std::vector<Item> items)
    {
        Items shared;
        for (Item& item : items)
            shared.push_back(std::make_shared<Item>(std::move(item)));
        UpdateData(std::move(shared));
    }
    const FocusOnCellContext& GetContext() const { return _context; }
    void OnSelectionChanged(std::function<void(int index)> callback) { _onSelectionChanged = std::move(callback); }

    /// -1 until something is selected.
    int SelectedIndex() const { return _context.SelectedIndex; }
    /// The item that is nearest to the middle, also while the drum turns.
    int CurrentPosition() const;
    /// An index beyond the ends goes round, or counts for nothing when the list does not.
    void SelectCell(int index, double time = ANIMATION_DURATION);
    void SelectNextCell() { SelectCell(_context.SelectedIndex + 1); }
    void SelectPrevCell() { SelectCell(_context.SelectedIndex - 1); }
    void SetLoop(bool isLoop) { _loop = isLoop; }
    /// The next SelectCell counts, whichever item it names.
    void ResetSelectedIndex() { _context.SelectedIndex = -1; }

    void OnBeginDrag(const PointerEvent& event) override;
    void OnDrag(const PointerEvent& event) override;
    void OnEndDrag(const PointerEvent& event) override;
    bool OnWheel(float notches) override;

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
    float Onwards(const PointerEvent& event) const;

    Items _items;
    std::vector<Cell> _cells;
    std::function<void(int)> _onSelectionChanged;
    FocusOnCellContext _context;
    double _position = 0; // in items; in a loop it may be any number
    int _lastTick = 0;
    Tween _tween;
    float _dragAt = 0;
    double _dragTime = 0;
    double _dragSpeed = 0; // items a second
};
