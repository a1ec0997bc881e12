/*
 * Runs a drum of items whose position is an index with a fraction: 2.5 lies midway between items 2
 * and 3. Drags, glides and jumps all go through SetPosition, which places the cells and fills
 * those whose item changed. A tap or the wheel selects an index and glides to it; a released drag
 * first works out where it will rest and selects that item. Update ticks when the nearest item
 * changes.
 */
#include "controls/list/FocusOnScrollView.h"

#include "controls/sound/YarboSoundManager.h"
#include "engine/base/ComponentClass.h"
#include "engine/base/Layout.h"

COMPONENT(FocusOnCell, OnClickCell)
COMPONENT(FocusOnScrollView, SelectNextCell, SelectPrevCell)

namespace
{

constexpr double glideTime = 0.2;  // how far a released drum runs on at its speed
constexpr double restTime = 0.1;   // a finger that stood still so long does not throw it
constexpr double settleTime = 0.3; // until it rests on an item

int Wrap(int index, int count)
{
    // The second step is for negatives, where % alone stays negative: -1 of 5 gives 4. The count
    // must not be 0.
    return (index % count + count) % count;
}

} // namespace

void FocusOnCell::OnClickCell()
{
    _context->OnCellClicked(_index, FocusOnScrollView::ANIMATION_DURATION);
}

void FocusOnScrollView::UpdateData(Items items)
{
    _items = std::move(items);
    MakeCells();
    _tween.Kill();
    // A shorter list pulls the position back to its last item, an empty one to 0.
    SetPosition(std::clamp(_position, 0.0, std::max(Count() - 1.0, 0.0)));
    // Taken over, so that new items make no tick in Update.
    _lastTick = CurrentPosition();
}

/// As many as are seen at once; each shows another item when it leaves at one end and comes in at the other.
void FocusOnScrollView::MakeCells()
{
    if (!_cells.empty())
        return;
    _context.OnCellClicked = [this](int index, double duration) { SelectCell(index, duration); };
    for (int i = 0; i <= static_cast<int>(1 / _cellInterval); ++i)
    {
        _cells.push_back({.view = cellLayout->Instantiate(GetNode()).Get<FocusOnCell>(), .item = {}});
        _cells.back().view->_context = &_context;
    }
}

int FocusOnScrollView::CurrentPosition() const
{
    const int position = static_cast<int>(std::nearbyint(_position));
    return _loop && Count() > 0 ? Wrap(position, Count()) : position;
}

// ---- Selection ----

void FocusOnScrollView::SelectCell(int index, double time)
{
    if (index == _context.SelectedIndex || Count() == 0)
        return;
    if (_loop)
        index = index < 0 ? Count() - 1 : index >= Count() ? 0 : index;
    else if (index < 0 || index >= Count())
        return;

    double position = index;
    // From position 4 to index 0 of 5, 4 / 5 rounds to 1 and the target is 5: one step on, not
    // four back.
    if (_loop) // the shorter way round
        position += Count() * std::nearbyint((_position - index) / Count());
    UpdateSelection(index);
    ScrollTo(position, time);
}

void FocusOnScrollView::UpdateSelection(int index)
{
    if (std::exchange(_context.SelectedIndex, index) == index)
        return;
    // Forgets what the cells show, so that SetPosition fills the visible ones anew, now with the
    // changed selection in their context.
    for (Cell& cell : _cells)
        cell.item = nullptr;
    SetPosition(_position);
    if (_onSelectionChanged)
        _onSelectionChanged(index);
}

void FocusOnScrollView::ScrollTo(double position, double time)
{
    _tween.Kill();
    if (time <= 0)
    {
        SetPosition(position);
        _lastTick = CurrentPosition();
        return;
    }
    _tween = Tween::Value<double>(*this, _position, position, time, [this](double at) { SetPosition(at); })
                 .SetEase(Ease::OutCubic)
                 .SetTime(TimeKind::Real);
}

void FocusOnScrollView::SetPosition(double position)
{
    _position = position;
    // The first index that is not placed before 0: at position 5 with an interval of 0.25 it is 3,
    // placed at 0.5 - 2 * 0.25 = 0. The tiny term keeps a rounding error from skipping it.
    const int first = static_cast<int>(std::ceil(position - 0.5 / _cellInterval - 1e-6));
    for (int i = first; i < first + static_cast<int>(_cells.size()); ++i)
    {
        // An index keeps its cell while it is in view, so in a scroll only a cell that goes round
        // needs new content.
        Cell& cell = _cells[static_cast<std::size_t>(Wrap(i, static_cast<int>(_cells.size())))];
        const bool isThere = Count() > 0 && (_loop || (i >= 0 && i < Count()));
        cell.view->GetNode().SetActive(isThere);
        if (!isThere)
            continue;
        cell.view->_index = Wrap(i, Count());
        const auto item = _items[static_cast<std::size_t>(cell.view->_index)];
        if (std::exchange(cell.item, item) != item)
            cell.view->UpdateContent(*item);
        cell.view->UpdatePosition(static_cast<float>(0.5 + (i - position) * _cellInterval));
    }
}

void FocusOnScrollView::Update()
{
    const int now = CurrentPosition();
    if (std::exchange(_lastTick, now) != now && scrollSe && now >= 0 && now < Count())
        YarboSoundManager::Instance().PlaySe("se_scroll");
}

// ---- The finger ----

/// Where it is along the list; it rises on the way that brings later items into the middle.
float FocusOnScrollView::Onwards(const PointerEvent& event) const
{
    const Vec2 at = event.In(GetNode());
    const Vec2 size = GetNode().Size();
    // In shares of the node's size, which OnDrag divides by _cellInterval to get items: 0.5 / 0.25
    // is 2.
    return _horizontal ? -at.x / size.x : at.y / size.y;
}

bool FocusOnScrollView::OnWheel(float notches)
{
    // Counts from the selection and not the position, so quick notches add up while a glide is
    // under way.
    const int from = _context.SelectedIndex < 0 ? CurrentPosition() : _context.SelectedIndex;
    SelectCell(from + (notches > 0) - (notches < 0));
    return true;
}

void FocusOnScrollView::OnBeginDrag(const PointerEvent& event)
{
    _tween.Kill();
    _dragAt = Onwards(event);
    _dragTime = Clock::Now();
    _dragSpeed = 0;
}

void FocusOnScrollView::OnDrag(const PointerEvent& event)
{
    const float at = Onwards(event);
    const double moved = (at - std::exchange(_dragAt, at)) / _cellInterval;
    const double seconds = Clock::Now() - std::exchange(_dragTime, Clock::Now());
    // Two events at the same instant would divide by zero; the last speed stays then.
    if (seconds > 0)
        _dragSpeed = moved / seconds;
    const double position = _position + moved;
    SetPosition(_loop ? position : std::clamp(position, 0.0, std::max(Count() - 1.0, 0.0)));
}

void FocusOnScrollView::OnEndDrag(const PointerEvent&)
{
    if (Count() == 0)
        return;
    const bool isThrown = Clock::Now() - _dragTime < restTime;
    // Released at 3.2 with 10 items a second, it aims at 3.2 + 10 * 0.2 = 5.2 and rests on 5.
    double target = std::nearbyint(_position + (isThrown ? _dragSpeed * glideTime : 0));
    if (!_loop)
        target = std::clamp(target, 0.0, Count() - 1.0);
    ScrollTo(target, settleTime);
    // The glide needs the target unwrapped to cross a loop's seam without running back; the
    // selection needs a real index: 6 of 5 selects 1.
    UpdateSelection(Wrap(static_cast<int>(target), Count()));
}
