/*
 * Lays lines of cells out along a ScrollArea and keeps nodes just for the lines near the view. A
 * new source or size goes through LayOut, which measures the lines into _starts, places the cells
 * and restores the position. Scrolling and LayOut both end in ShowCells, which lets TakeCells
 * match cells to lines and then fills the stale ones. In a loop, line numbers and positions run on
 * past the ends and are folded back into one round when an index or a size is needed.
 */
#include "controls/list/RecyclingList.h"

#include "engine/base/ComponentClass.h"
#include "engine/base/Guarded.h"
#include "engine/base/Layout.h"

COMPONENT(RecyclingList)

namespace
{

constexpr float Hair = 0.5f; // a cell that shows less than this is out of view

// Division that rounds down, also below zero, where C++ would round towards zero. With 5 lines,
// line -1 is in round -1 and LineInRound makes it 4; line -6 is in round -2 and becomes 4 as well.
int RoundOf(int line, int lines)
{
    return (line < 0 ? line - lines + 1 : line) / lines;
}

int LineInRound(int line, int lines)
{
    return line - RoundOf(line, lines) * lines;
}

} // namespace

/// Found at the first use, since a page may fill a list that has never been active.
ScrollArea& RecyclingList::GetScrollArea()
{
    if (_area)
        return *_area;
    Node& node = GetNode();
    _content = &Node::Create("Cells", node);
    _content->SetSiblingIndex(0);
    _content->SetAnchors({0, 1}, {0, 1});
    _content->SetPivot({0, 1});
    _area = node.Get<ScrollArea>() ? node.Get<ScrollArea>() : &node.Add<ScrollArea>();
    _area->SetContent(*_content);
    _area->SetHorizontal(_horizontal);
    _area->SetVertical(!_horizontal);
    Keep(_area->onScroll.Subscribe(
        [this]
        {
            ShowCells();
            onScroll.Publish();
        }));
    // A drag or a turn of the wheel ends the jump and drops its target, or the next change of size
    // would pull the list back there.
    const auto giveWay = [this](const auto&)
    {
        _tween.Kill();
        _rest.reset();
    };
    Keep(_area->onBeginDrag.Subscribe(giveWay));
    Keep(_area->onWheel.Subscribe(giveWay));
    return *_area;
}

void RecyclingList::SetSource(Source source, bool toTop)
{
    _source = std::move(source);
    // The old target was an index into the old source.
    _rest.reset();
    if (toTop)
    {
        GetScrollArea().LetGo();
        Stop();
        // Set after Stop, which clears it; LayOut then moves to the first cell.
        _rest = {0, 0};
    }
    for (Cell& cell : _shown)
        cell.isStale = true;
    LayOut();
}

void RecyclingList::RefreshView()
{
    for (Cell& cell : _shown)
        cell.isStale = true;
    ShowCells();
}

Node* RecyclingList::GetCellNode(int index) const
{
    // In a loop that is shorter than the view an index can be shown more than once; this gives the
    // first one found.
    const auto found = std::ranges::find(_shown, index, &Cell::index);
    return found == _shown.end() ? nullptr : found->node.Get();
}

// ---- Where the lines are ----

Vec2 RecyclingList::CellSize() const
{
    const Vec2 own = cellLayout ? cellLayout->Size() : Vec2();
    return {_cellSize.x > 0 ? _cellSize.x : own.x, _cellSize.y > 0 ? _cellSize.y : own.y};
}

float RecyclingList::RoomAcross() const
{
    return GetNode().Size().*Across() - (_horizontal ? _padding.Down() : _padding.Across());
}

const Layout& RecyclingList::LayoutOf(int index) const
{
    if (!_source.layoutOf && !cellLayout)
        throw std::logic_error("the list " + GetNode().Path() + " has no cell");
    return _source.layoutOf ? _source.layoutOf(index) : *cellLayout;
}

void RecyclingList::Arrange()
{
    if (GetNode().Size() != _laidOutFor)
        LayOut();
}

// The order matters: the lines are measured first, since the content's size, the looping, the
// cells' places and the scroll range all follow from _starts.
void RecyclingList::LayOut()
{
    ScrollArea& area = GetScrollArea();
    _laidOutFor = GetNode().Size();
    _line = ShareLine(RoomAcross());

    // A cell that says no size is a page: as large as the view.
    const float room = ViewLength() - PaddingTop() - PaddingBottom();
    const float usual = CellSize().*Along();
    // Without items this single entry stays, and Lines() is 0. Sizes 100 and 50 with a spacing of
    // 10 give 0, 110, 170.
    _starts.assign(1, 0);
    // Just the first cell of a line is asked for its size, and the whole line takes it.
    for (int index = 0; index < _source.count; index += _line.cells)
    {
        float size = _source.sizeOf     ? _source.sizeOf(index)
                     : _source.layoutOf ? LayoutOf(index).Size().*Along()
                                        : usual;
        if (size <= 0 && !_source.sizeOf)
            size = room;
        // At least 1, so that the starts keep rising and a round never has the length 0, by which
        // the loop code divides.
        _starts.push_back(_starts.back() + std::max(size + _spacing, 1.0f));
    }

    Vec2 size = _laidOutFor;
    // No spacing follows the last line: 170 - 10 leaves 160 for the lines above.
    size.*Along() = PaddingTop() + std::max(0.0f, _starts.back() - _spacing) + PaddingBottom();
    _content->SetSizeDelta(size);
    area.SetEndless(Loops());
    for (const Cell& cell : _shown)
        if (Lines() > 0)
            Place(cell);

    // A list at rest on a jump's target stays aligned to it in the new layout. Otherwise the
    // present position is kept, which MoveTo clamps to the new range.
    if (_rest && Lines() > 0 && !IsTweening())
        MoveTo(PositionFor(_rest->index / _line.cells, _rest->alignment));
    else
        MoveTo(GetScrollPosition());
    ShowCells();
}

// Needs at least one line. With starts 0, 110, 170 and a padding of 20, line -1 of a loop starts
// at 20 - 170 + 110 = -40.
float RecyclingList::StartOf(int line) const
{
    return PaddingTop() + static_cast<float>(RoundOf(line, Lines())) * _starts.back() +
           _starts[LineInRound(line, Lines())];
}

float RecyclingList::SizeOf(int line) const
{
    line = LineInRound(line, Lines());
    return _starts[line + 1] - _starts[line] - _spacing;
}

/// The last one that starts at or before the position.
int RecyclingList::LineAt(float position) const
{
    position -= PaddingTop();
    const int round = Loops() ? static_cast<int>(std::floor(position / _starts.back())) : 0;
    const auto after = std::ranges::upper_bound(_starts, position - static_cast<float>(round) * _starts.back());
    return round * Lines() + std::clamp(static_cast<int>(after - _starts.begin()) - 1, 0, Lines() - 1);
}

float RecyclingList::PositionFor(int line, float alignment) const
{
    const float room = ViewLength() - PaddingTop() - PaddingBottom();
    return StartOf(line) - PaddingTop() - (room - SizeOf(line)) * alignment;
}

// ---- Cells ----

/// A fill may change the list; what it asks for is done after it.
void RecyclingList::ShowCells()
{
    _showsAgain = true;
    // A call from within a fill just leaves the flag set, and the loop below goes round again. So
    // _shown does not change while it is walked.
    if (_isShowing || !_area)
        return;
    _isShowing = true;
    while (std::exchange(_showsAgain, false))
    {
        GuardedIn(*this, [this] { TakeCells(); });
        // A cell's mark is cleared before its fill, so that a fill can mark it again. The function
        // is copied, since the fill may replace the source it came from. Cells left stale by an
        // early end are filled in the next round.
        for (std::size_t i = 0; i < _shown.size() && !_showsAgain; ++i)
            if (std::exchange(_shown[i].isStale, false))
                GuardedIn(*this, [&, fill = _source.fill] { fill(*_shown[i].node, _shown[i].index); });
    }
    _isShowing = false;
}

/// Gives every place in view a cell, and puts the others aside.
void RecyclingList::TakeCells()
{
    const float from = GetScrollPosition() - _overhang + Hair;
    int first = 0;
    // Ends before it begins, so a list without lines puts all its cells aside.
    int last = -1;
    if (Lines() > 0)
    {
        first = LineAt(from);
        // Steps over a line that ended before the view, as when the view begins in the spacing: a
        // line from 0 to 100, the next at 110, and from is 105.
        first += StartOf(first) + SizeOf(first) < from;
        last = LineAt(from + ViewLength() + 2 * (_overhang - Hair));
    }
    const auto indexAt = [&](int line, int column) { return LineInRound(line, Lines()) * _line.cells + column; };

    std::erase_if(_shown,
                  [&](const Cell& cell)
                  {
                      // The index is compared too, since another count or number of cells in a
                      // line can give the same place another item. The count is checked before
                      // LayoutOf, so that the source is not asked for an index beyond its end.
                      const bool stays = cell.line >= first && cell.line <= last && cell.column < _line.cells &&
                                         cell.index == indexAt(cell.line, cell.column) && cell.index < _source.count &&
                                         (!cell.isStale || cell.layout == &LayoutOf(cell.index));
                      // Put aside before the empty places are filled, so that these cells can be
                      // used again in the same pass.
                      if (!stays)
                          _spare.push_back(cell);
                      return !stays;
                  });

    // The last line may be short, hence the check against the count.
    for (int line = first; line <= last; ++line)
        for (int column = 0; column < _line.cells && indexAt(line, column) < _source.count; ++column)
        {
            if (std::ranges::any_of(_shown,
                                    [&](const Cell& cell) { return cell.line == line && cell.column == column; }))
                continue;
            const int index = indexAt(line, column);
            Cell cell = TakeCell(LayoutOf(index));
            cell.line = line;
            cell.column = column;
            cell.index = index;
            Place(cell);
            cell.node->SetActive(true);
            _shown.push_back(std::move(cell));
        }
    // Done last, so that a cell that was put aside and taken again above is not switched off and
    // on.
    for (const Cell& cell : _spare)
        cell.node->SetActive(false);
}

RecyclingList::Cell RecyclingList::TakeCell(const Layout& layout)
{
    // The one that was put aside last is still active.
    const auto spare = std::ranges::find(_spare.rbegin(), _spare.rend(), &layout, &Cell::layout);
    if (spare != _spare.rend())
    {
        const Ptr<Node> node = spare->node;
        // A reverse iterator's base is the element after it, so one step on gives the very element
        // to erase. The node is copied first, because erasing ends the iterator.
        _spare.erase(std::next(spare).base());
        return {.node = node, .layout = &layout};
    }
    Node& node = layout.Instantiate(*_content);
    node.SetAnchors({0, 1}, {0, 1});
    if (_source.made)
        _source.made(node);
    return {.node = &node, .layout = &layout};
}

// Works from the middle of the place, so that a cell that keeps its own size is centred there.
void RecyclingList::Place(const Cell& cell) const
{
    Vec2 size;
    size.*Along() = SizeOf(cell.line);
    size.*Across() = _line.breadth;
    Vec2 middle = size * 0.5f;
    middle.*Along() += StartOf(cell.line);
    middle.*Across() +=
        (_horizontal ? _padding.top : _padding.left) + _line.start + _line.step * static_cast<float>(cell.column);

    Node& node = *cell.node;
    if (_line.resizesCells)
        node.SetSizeDelta(size);
    // Read after any resizing above. Down is negative here, and the pivot shifts the result: a
    // node of 100 by 50 with pivot (0, 1) and its middle at (200, 75) goes to (150, -50), its
    // upper left corner.
    node.SetPosition(Vec2{middle.x, -middle.y} + node.SizeDelta() * (node.Pivot() - Vec2{0.5f, 0.5f}));
}

// ---- Moving ----

float RecyclingList::GetScrollPosition()
{
    return GetScrollArea().GetOffset().*Along();
}

void RecyclingList::SetScrollPosition(float position)
{
    // Otherwise a running jump would move the list on from here.
    Stop();
    MoveTo(position);
}

void RecyclingList::MoveTo(float position)
{
    Vec2 offset;
    offset.*Along() = Loops() ? position : std::clamp(position, 0.0f, _area->GetRange().*Along());
    _area->SetOffset(offset);
}

void RecyclingList::Stop()
{
    _tween.Kill();
    _rest.reset();
    GetScrollArea().Stop();
}

int RecyclingList::NearestIndex(float alignment)
{
    if (Lines() == 0)
        return -1;
    const float room = ViewLength() - PaddingTop() - PaddingBottom();
    const float position = GetScrollPosition();
    int line = LineAt(position + PaddingTop() + room * alignment);
    const auto distance = [&](int to) { return std::abs(PositionFor(to, alignment) - position); };
    for (const int other : {line - 1, line + 1})
        if ((Loops() || (other >= 0 && other < Lines())) && distance(other) < distance(line))
            line = other;
    return LineInRound(line, Lines()) * _line.cells;
}

void RecyclingList::JumpToDataIndex(int index, Jump jump)
{
    Stop();
    if (Lines() == 0)
        return;
    index = std::clamp(index, 0, _source.count - 1);
    const float from = GetScrollPosition();
    float to = PositionFor(index / _line.cells, jump.alignment);
    if (Loops())
    {
        // Picks the round in which to arrive. With a round of 1000, from 900 and to 100, this is
        // 0.8: the shorter way rounds to 1 and goes on to 1100, while backwards takes 0 and
        // returns to 100. The 0.001 keeps a rounding error from causing a full turn when the list
        // is already there.
        const float rounds = (from - to) / _starts.back();
        to += _starts.back() * (jump.direction > 0   ? std::ceil(rounds - 0.001f)
                                : jump.direction < 0 ? std::floor(rounds + 0.001f)
                                                     : std::round(rounds));
    }
    else
        to = std::clamp(to, 0.0f, _area->GetRange().*Along());

    // Set after Stop, which clears it.
    _rest = {index, jump.alignment};
    const auto arrive = [this, onComplete = std::move(jump.onComplete)]
    {
        // Emptied first, so that a jump which onComplete starts keeps its own tween.
        _tween = {};
        LeaveRounds();
        if (onComplete)
            onComplete();
    };
    if (jump.seconds <= 0)
    {
        MoveTo(to);
        arrive();
        return;
    }
    _tween = Tween::Value<float>(*this, from, to, jump.seconds, [this](float position) { MoveTo(position); })
                 .SetEase(jump.ease)
                 .SetTime(TimeKind::Real)
                 .OnComplete(arrive);
}

/// Takes a loop back into its first round, unseen, so that the position stays exact however long it turns.
void RecyclingList::LeaveRounds()
{
    if (!Loops() || _area->IsDragged())
        return;
    const float position = GetScrollPosition();
    // Position 2300 in rounds of 1000 is 2 rounds on and becomes 300. Hair lets 999.8 count as the
    // next round, so it becomes -0.2 and stays beside the start.
    const float rounds = std::floor((position + Hair) / _starts.back());
    for (Cell& cell : _shown)
    {
        // The cells move with the position and before it, so that the ShowCells which the move
        // sets off finds them in place and need not fill them again.
        cell.line -= static_cast<int>(rounds) * Lines();
        Place(cell);
    }
    MoveTo(position - rounds * _starts.back());
}
