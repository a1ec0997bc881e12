#pragma once

#include "engine/base/Tween.h"
#include "engine/view/asset/AssetSource.h"
#include "engine/view/draw/Sprite.h"
#include "engine/view/ui/ScrollArea.h"

/// Cells in lines on the ScrollArea of its node. Only those in view exist: a cell that leaves at one end is filled anew
/// and comes in at the other. ScrollRectView and GridView are the usual ways to use it; a list whose rows differ in
/// size or template gives it a Source of its own.
class RecyclingList : public Component
{
public:
    struct Source
    {
        int count = 0;
        std::function<void(Node& cell, int index)> fill;
        /// By default `cellLayout`. It has to outlive the list's cells.
        std::function<const Layout&(int index)> layoutOf;
        /// Along the list; by default the cell size, or else that of the cell's template.
        std::function<float(int index)> sizeOf;
        /// Once for every new cell, before its first fill.
        std::function<void(Node& cell)> made;
    };

    struct Jump
    {
        float alignment = 0; // 0: the cell stands at the start of the view, 0.5 in its middle, 1 at its end
        double seconds = 0;
        Ease ease = Ease::OutCubic;
        int direction = 0; // in a loop: 1 onwards, -1 backwards, 0 the shorter way
        /// Not called when a finger or another jump cuts this one short.
        std::function<void()> onComplete;
    };

    /// The position has changed.
    Event<> onScroll;

    /// Shows these cells from now on, at the same position as far as they reach, or from the top.
    void SetSource(Source source, bool toTop = false);
    int DataCount() const { return _source.count; }
    /// Fills the cells in view again.
    void RefreshView();
    /// Null while it is out of view.
    Node* GetCellNode(int index) const;
    /// All that were made, in view or not.
    template<class T>
    std::vector<T*> GetCellPool() const
    {
        std::vector<T*> cells;
        GetNode().CollectInChildren(cells);
        return cells;
    }

    /// In units from the start.
    float GetScrollPosition();
    void SetScrollPosition(float position);
    void JumpToDataIndex(int index, Jump jump);
    bool IsTweening() const { return _tween.IsActive(); }
    /// Ends a jump or a glide where it is.
    void Stop();
    /// The one that a jump with this alignment would reach soonest; -1 without cells.
    int NearestIndex(float alignment);

    bool IsHorizontal() const { return _horizontal; }
    bool IsLoop() const { return _loop; }
    void SetLoop(bool loop) { Change(_loop, loop); }
    // Before the first line and after the last, in a horizontal list too.
    float PaddingTop() const { return _horizontal ? _padding.left : _padding.top; }
    float PaddingBottom() const { return _horizontal ? _padding.right : _padding.bottom; }
    void SetPaddingTop(float padding) { Change(_horizontal ? _padding.left : _padding.top, padding); }
    void SetPaddingBottom(float padding) { Change(_horizontal ? _padding.right : _padding.bottom, padding); }
    /// Between the lines.
    float Spacing() const { return _spacing; }
    void SetSpacing(float spacing) { Change(_spacing, spacing); }
    /// Of one cell; what is 0 comes from the template.
    Vec2 CellSize() const;
    void SetCellSize(Vec2 size) { Change(_cellSize, size); }
    float ViewLength() const { return GetNode().Size().*Along(); }

    ScrollArea& GetScrollArea();

    std::shared_ptr<const Layout> cellLayout;
    FIELDS(Component, cellLayout, _horizontal, _loop, _padding, _spacing, _cellSize, onScroll)

protected:
    void Created() override { GetScrollArea(); }
    bool ArrangesChildren() const override { return true; }
    void Arrange() override;

    /// How the cells of a line stand side by side.
    struct Line
    {
        int cells = 1;
        float start = 0; // of the first one
        float step = 0;
        float breadth = 0;
        bool resizesCells = true; // else a cell keeps its size, in the middle of its place
    };
    virtual Line ShareLine(float room) const { return {.breadth = room}; }

    float Vec2::* Along() const { return _horizontal ? &Vec2::x : &Vec2::y; }
    float Vec2::* Across() const { return _horizontal ? &Vec2::y : &Vec2::x; }
    float RoomAcross() const;

    template<class T>
    void Change(T& field, T value)
    {
        if (std::exchange(field, value) != value && _area)
            LayOut();
    }

    float _overhang = 0; // a cell so near to the view is shown too, for its shadow and its badges

private:
    struct Cell
    {
        Ptr<Node> node;
        const Layout* layout = nullptr;
        int line = 0; // in a loop, any number
        int column = 0;
        int index = 0;
        bool isStale = true; // it has yet to be filled
    };
    struct Rest
    {
        int index;
        float alignment;
    };

    void LayOut();
    void ShowCells();
    void TakeCells();
    Cell TakeCell(const Layout& layout);
    void Place(const Cell& cell) const;
    const Layout& LayoutOf(int index) const;
    void MoveTo(float position);
    void LeaveRounds();

    int Lines() const { return static_cast<int>(_starts.size()) - 1; }
    bool Loops() const { return _loop && _starts.back() > 0; }
    float StartOf(int line) const;
    float SizeOf(int line) const;
    int LineAt(float position) const;
    float PositionFor(int line, float alignment) const;

    bool _horizontal = false;
    bool _loop = false; // the first cell follows the last
    Insets _padding;
    float _spacing = 0;
    Vec2 _cellSize;

    Source _source;
    Ptr<ScrollArea> _area;
    Ptr<Node> _content;
    Vec2 _laidOutFor;
    Line _line;
    std::vector<float> _starts{0}; // of every line, and of the one that would follow the last
    std::vector<Cell> _shown;
    std::vector<Cell> _spare;
    std::optional<Rest> _rest; // where the last jump led; it holds when the view changes its size
    Tween _tween;
    bool _isShowing = false;
    bool _showsAgain = false;
};
