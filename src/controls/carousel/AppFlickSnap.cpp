/*
 * Turns a drag or the wheel into a move of one page, and jumps to a page on request. Both end in
 * MoveTo, which stores the target in _currentIndex and locks the scroll area until Rest runs on
 * arrival. A turn is reported as it starts, a jump when it has arrived.
 */
#include "controls/carousel/AppFlickSnap.h"

#include "engine/base/ComponentClass.h"

COMPONENT(AppFlickSnap)

void AppFlickSnap::Created()
{
    ScrollArea& area = _scroller->GetScrollArea();
    Keep(area.onEndDrag.Subscribe([this](const PointerEvent& event) { OnEndDrag(event); }));
    // Only the sign counts: 3 notches give 1 and -2 give -1, so one event turns one page at most.
    Keep(area.onWheel.Subscribe([this](float notches) { Turn((notches > 0) - (notches < 0)); }));
}

/// It may have been hidden under a finger, between two pages.
void AppFlickSnap::Enabled()
{
    if (CanJump())
        _scroller->JumpToDataIndex(_currentIndex, {});
}

void AppFlickSnap::Reset()
{
    _scroller->GetScrollArea().LetGo();
    _scroller->Stop();
    _currentIndex = 0;
    Rest();
}

void AppFlickSnap::Rest()
{
    // With fewer than two pages there is nothing to turn to, and the area stays locked.
    _scroller->GetScrollArea().SetLocked(_scroller->DataCount() < 2);
}

void AppFlickSnap::JumpToDataIndex(int index, Ease tweenType, double tweenTime, int direction)
{
    if (!CanJump() || _scroller->DataCount() == 0)
        return;
    const auto arrive = [this]
    {
        Rest();
        if (onIndexChanged)
            onIndexChanged(_currentIndex, false);
    };
    MoveTo(index, {.seconds = tweenTime, .ease = tweenType, .direction = direction, .onComplete = arrive});
}

void AppFlickSnap::OnEndDrag(const PointerEvent& event)
{
    const Vec2 moved = event.position - event.pressPosition;
    // A finger that goes left moves a horizontal list onwards. From x 300 to 220 this is 80, more
    // than a _dragDistance of 50, and turns one page; from 300 to 270 it is 30, and Turn(0) brings
    // the same page back.
    const float onwards = _scroller->IsHorizontal() ? -moved.x : moved.y;
    Turn(std::abs(onwards) < _dragDistance ? 0 : onwards > 0 ? 1 : -1);
}

void AppFlickSnap::Turn(int pages)
{
    _scroller->GetScrollArea().Stop();
    const int count = _scroller->DataCount();
    const int target = _currentIndex + pages;
    if (count < 2 || (target < 0 && !_scroller->IsLoop()))
        return; // it springs back by itself
    // A finger may have gone further than the page that it turns to; the way back is then the shorter one.
    const bool isBetweenTwo = count == 2 && _scroller->NearestIndex(0) == _currentIndex;
    // Adding count keeps the remainder from being negative: one page back from 0 of 3 is (-1 + 3)
    // % 3 = 2. Without a loop, a target past the end is left to the clamp in MoveTo.
    MoveTo(_scroller->IsLoop() ? (target + count) % count : target, {.seconds = _snapTweenTime,
                                                                     .ease = _snapTweenType,
                                                                     .direction = isBetweenTwo ? pages : 0,
                                                                     .onComplete = [this] { Rest(); }});
    if (onIndexChanged)
        onIndexChanged(_currentIndex, true);
}

void AppFlickSnap::MoveTo(int index, RecyclingList::Jump jump)
{
    // The clamp needs at least one page, which both callers check. CurrentIndex gives the new page
    // from here on, before the list gets there.
    _currentIndex = std::clamp(index, 0, _scroller->DataCount() - 1);
    _scroller->GetScrollArea().SetLocked(true);
    _scroller->JumpToDataIndex(_currentIndex, std::move(jump));
}
