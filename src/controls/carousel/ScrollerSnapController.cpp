/*
 * Settles a gliding list on a cell: a drag or the wheel sets a flag, and Update waits until the
 * list is slow before it starts one tween to the nearest cell. The flag is cleared before that
 * tween, so each glide is settled once.
 */
#include "controls/carousel/ScrollerSnapController.h"

#include "engine/base/ComponentClass.h"

COMPONENT(ScrollerSnapController)

void ScrollerSnapController::Created()
{
    _scroller = Get<RecyclingList>();
    const auto drift = [this](const auto&) { _isAdrift = true; };
    Keep(_scroller->GetScrollArea().onBeginDrag.Subscribe(drift));
    Keep(_scroller->GetScrollArea().onWheel.Subscribe(drift));
}

void ScrollerSnapController::Update()
{
    if (!_isAdrift)
        return;
    const ScrollArea& area = _scroller->GetScrollArea();
    if (area.IsDragged() || area.FollowsWheel() || area.GetVelocity().Length() > _snapVelocityThreshold)
        return;
    _isAdrift = false;
    // Another tween already decides where the list stops, so this glide ends without a snap and
    // without onSnapped.
    if (_scroller->IsTweening())
        return;
    const int index = _scroller->NearestIndex(_alignment);
    _scroller->JumpToDataIndex(index, {.alignment = _alignment,
                                       .seconds = _snapTweenTime,
                                       .onComplete = [self = Ptr(this), index] { self->onSnapped.Publish(index); }});
}
