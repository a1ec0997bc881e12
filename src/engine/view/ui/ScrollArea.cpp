/*
 * Scrolls a content node by drag, wheel and momentum, and keeps a bar in step. The handlers record
 * what the finger or wheel asks for; a drag moves the content at once, while the wheel's way and
 * the glide are worked off in Update. Movement passes through SetOffset, which turns an offset
 * from the upper left into a node position and publishes onScroll.
 */
#include "engine/view/ui/ScrollArea.h"

#include "engine/base/Clock.h"
#include "engine/base/ComponentClass.h"

namespace engine
{

COMPONENT(ScrollArea)

namespace
{

constexpr float KeptSpeed = 0.135f;    // of the speed, after a second
constexpr float SlowestSpeed = 10;     // units a second
constexpr float SpringSeconds = 0.08f; // until a third of the way back is left
constexpr float SpeedSeconds = 0.05f;  // over which a finger's speed is averaged
constexpr float Give = 0.55f;          // how far the content follows beyond its end
constexpr float NotchLength = 100;
constexpr float WheelSeconds = 0.05f; // until a third of the wheel's way is left

/// Beyond its ends, the content follows ever less, and never further than the area is long.
float Stretched(float offset, float range, float length)
{
    // With a range of 500 and a length of 400, an offset of 600 is 100 beyond: 1 - 1 / (55 / 400 +
    // 1) is about 0.12, so the content stands at about 548.
    const float end = std::clamp(offset, 0.0f, range);
    const float beyond = offset - end;
    if (beyond == 0 || range == 0 || length <= 0)
        return end;
    return end + std::copysign((1 - 1 / (std::abs(beyond) * Give / length + 1)) * length, beyond);
}

} // namespace

void ScrollArea::Created()
{
    if (!_content && !GetNode().Children().empty())
        _content = GetNode().Children().front();
}

Rect ScrollArea::ContentArea() const
{
    const Node& content = *_content;
    const Rect area = content.Area();
    const Vec2 scale(content.Scale().x, content.Scale().y);
    const Vec2 at = content.LocalPosition();
    return {at + area.min * scale, at + area.max * scale};
}

Vec2 ScrollArea::GetOffset() const
{
    if (!_content)
        return {};
    const Rect area = GetNode().Area();
    const Rect content = ContentArea();
    // Offsets grow downwards while node coordinates grow upwards, so y compares the upper edges,
    // with the content's first.
    return {area.min.x - content.min.x, content.max.y - area.max.y};
}

void ScrollArea::SetOffset(Vec2 offset)
{
    if (!_content)
        return;
    const Vec2 change = offset - GetOffset();
    // Update calls this every frame, so tiny changes are dropped to keep a resting area from
    // publishing onScroll.
    if (std::abs(change.x) < 0.01f && std::abs(change.y) < 0.01f)
        return;
    _content->SetPosition(_content->Position() + Vec2{-change.x, change.y});
    ShowBar();
    onScroll.Publish();
}

Vec2 ScrollArea::GetRange() const
{
    if (!_content)
        return {};
    const Vec2 room = GetNode().Size();
    const Vec2 size = ContentArea().Size();
    return {std::max(0.0f, size.x - room.x), std::max(0.0f, size.y - room.y)};
}

Vec2 ScrollArea::GetPosition() const
{
    const Vec2 offset = GetOffset();
    const Vec2 range = GetRange();
    return {range.x > 0 ? offset.x / range.x : 0, range.y > 0 ? offset.y / range.y : 0};
}

void ScrollArea::SetPosition(Vec2 position)
{
    // Otherwise a glide or wheel movement under way would carry the content off from the new
    // position.
    Stop();
    SetOffset(position * GetRange());
}

void ScrollArea::Stop()
{
    _velocity = {};
    _wheelLeft = 0;
}

void ScrollArea::OnBeginDrag(const PointerEvent& event)
{
    if (_isLocked)
        return;
    _isDragged = true;
    _dragStart = event.In(GetNode());
    _offsetAtStart = _lastOffset = GetOffset();
    Stop();
    onBeginDrag.Publish(event);
}

void ScrollArea::OnDrag(const PointerEvent& event)
{
    if (!_isDragged)
        return;
    const Vec2 moved = event.In(GetNode()) - _dragStart;
    const Vec2 range = GetRange();
    const Vec2 size = GetNode().Size();
    Vec2 offset = GetOffset();
    // Counted from the start of the drag, not from the present offset, which is already stretched
    // and would be stretched again.
    const Vec2 asked = _offsetAtStart + Vec2{-moved.x, moved.y};
    if (_horizontal)
        offset.x = _isEndless ? asked.x : Stretched(asked.x, range.x, size.x);
    if (_vertical)
        offset.y = _isEndless ? asked.y : Stretched(asked.y, range.y, size.y);
    SetOffset(offset);
}

void ScrollArea::OnEndDrag(const PointerEvent& event)
{
    // LetGo clears the flag too, so a drag it broke off publishes no end.
    if (std::exchange(_isDragged, false))
        onEndDrag.Publish(event);
}

bool ScrollArea::OnWheel(float notches)
{
    if (_isLocked || _isDragged)
        return true;
    const Vec2 range = GetRange();
    if (!_isEndless && !(_vertical && range.y > 0) && !(_horizontal && range.x > 0))
        return false;
    _velocity = {};
    _wheelLeft += notches * NotchLength;
    onWheel.Publish(notches);
    return true;
}

void ScrollArea::LetGo()
{
    _isDragged = false;
    Stop();
}

void ScrollArea::Update()
{
    const float seconds = Clock::Delta(TimeKind::Real);
    if (!_content || seconds <= 0)
        return;
    Vec2 offset = GetOffset();
    if (_isDragged)
    {
        const Vec2 speed = (offset - std::exchange(_lastOffset, offset)) * (1 / seconds);
        // At 60 frames a second each frame brings in a third of the difference, so one uneven
        // frame hardly shows, and a finger that rests before letting go leaves little speed.
        _velocity = _velocity + (speed - _velocity) * std::min(1.0f, seconds / SpeedSeconds);
    }
    else if (!_isLocked)
    {
        if (_wheelLeft != 0)
            FollowWheel(offset, seconds);
        if (_horizontal)
            Glide(&Vec2::x, offset, seconds);
        if (_vertical)
            Glide(&Vec2::y, offset, seconds);
        SetOffset(offset);
    }
    // SetOffset skips the bar when nothing moves, but the sizes of the area or content may have
    // changed.
    ShowBar();
}

/// Runs on after the finger has let go, and back from beyond an end.
void ScrollArea::Glide(float Vec2::* axis, Vec2& offset, float seconds)
{
    float& at = offset.*axis;
    float& speed = _velocity.*axis;
    at += speed * seconds;
    // The power makes the slowing independent of the frame rate: 1000 units a second become 135
    // after one second, in however many steps.
    speed *= std::pow(KeptSpeed, seconds);
    const float end = _isEndless ? at : std::clamp(at, 0.0f, GetRange().*axis);
    if (at != end)
    {
        const float left = std::exp(-seconds / SpringSeconds);
        speed *= left;
        at = end + (at - end) * left;
        // The way back only ever shrinks by a share, so the last half unit is jumped.
        if (std::abs(at - end) < 0.5f)
            at = end;
    }
    if (std::abs(speed) < SlowestSpeed)
        speed = 0;
}

void ScrollArea::FollowWheel(Vec2& offset, float seconds)
{
    float Vec2::* axis = _vertical ? &Vec2::y : &Vec2::x;
    // One notch asks for 100; a frame of 0.05 s goes about 63 of it and leaves 37. Less than 1 is
    // taken whole, so that the wheel comes to rest.
    const float step = std::abs(_wheelLeft) < 1 ? _wheelLeft : _wheelLeft * (1 - std::exp(-seconds / WheelSeconds));
    const float asked = offset.*axis + step;
    offset.*axis = _isEndless ? asked : std::clamp(asked, 0.0f, GetRange().*axis);
    // If an end cut the step short, the rest is dropped, or it would go on pushing against that
    // end.
    _wheelLeft = offset.*axis == asked ? _wheelLeft - step : 0;
}

void ScrollArea::ShowBar()
{
    if (!_bar)
        return;
    float Vec2::* axis = _vertical ? &Vec2::y : &Vec2::x;
    const float range = GetRange().*axis;
    const float length = GetNode().Size().*axis;
    // A length of 400 with a range of 1200 gives a bar of a quarter; halfway through, it starts at
    // 0.5 * 0.75 = 0.375.
    const float share = length / (length + range);
    const float from = std::clamp(GetPosition().*axis, 0.0f, 1.0f) * (1 - share);
    Vec2 min(0, 0);
    Vec2 max(1, 1);
    min.*axis = _vertical ? 1 - from - share : from;
    max.*axis = min.*axis + share;
    _bar->SetAnchors(min, max);
    _bar->SetOffsets({}, {});
    _bar->SetActive(range > 0);
    // The track is left alone if it is this node or its parent, since hiding either would switch
    // off the scroll area itself.
    if (Node* track = _bar->Parent(); track != &GetNode() && track != GetNode().Parent())
        track->SetActive(range > 0);
}

} // namespace engine
