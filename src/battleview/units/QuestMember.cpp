/*
 * Moves the view of a deck card between its three places and turns taps and drags into events.
 * Each change of place takes a new number from _placements, so that a move overtaken by another
 * does not finish as if it had arrived. A drag puts the card at its active place at once, follows
 * the finger up and down, and glides back on release.
 */
#include "battleview/units/QuestMember.h"

#include "battle/units/CardData.h"
#include "battleview/units/QuestCardStatusUnit.h"
#include "battleview/units/QuestMemberEffectUnitBase.h"
#include "controls/animation/AnimationController.h"
#include "engine/base/ComponentClass.h"

COMPONENT(QuestMember)

Task<> QuestMember::Init(CardData* card, int index)
{
    _cardData = card;
    _memberIndex = card->attackOrder = index;
    // Where the node stands now becomes its normal place, from which the other two are offset.
    basePosition = GetNode().Position();
    co_await SetDead(card->isDead(), Pace::AtOnce, {});
    co_await _statusUnit->Init(card);
}

QuestMemberEffectUnitBase& QuestMember::effectUnit() const
{
    return *_effectUnit;
}

const InGameBasicStatsBase& QuestMember::stats() const
{
    return *_cardData;
}

IMemberStatusUnit& QuestMember::statusUnit() const
{
    return *_statusUnit;
}

// ---- Places ----

Vec2 QuestMember::PlaceOf(QuestMemberViewPosition position) const
{
    using enum QuestMemberViewPosition;
    // With a base of (100, 50) and the default offsets, Active is (120, 50) and Down is (90, 50).
    return position == Active ? activePosition() : position == Down ? downPosition() : basePosition;
}

Task<> QuestMember::MoveTo(Vec2 moveTo, float duration, CancelToken ct)
{
    Tween before = std::exchange(
        _moveAnimation, Tween::Position(GetNode(), moveTo, duration).SetEase(Ease::InOutCubic).SetTime(TimeKind::Real));
    const Task<> move = _moveAnimation.OnUpdate([this] { BringEffectUnit(); }).Wait(std::move(ct), OnCancel::Stop);
    before.Kill(); // last: whoever waits for it goes on at once, and may ask for another move
    return move;
}

/// The place counts from the start of the move, so that it can be taken back while the member is on his way.
Task<> QuestMember::SetViewPosition(QuestMemberViewPosition position, bool force, CancelToken ct)
{
    if (_viewPosition == position && !force)
        co_return;
    _viewPosition = position;
    OnViewPositionChanged();
    // If this is number 5 and another placement begins, the count is 6 when this wait ends, and
    // Arrive is skipped.
    const int placement = ++_placements;
    // The icon goes off at the start of a move, but comes on only in Arrive.
    if (!isSelected() || !isSelectEnabled())
        onSelectIconActive.Publish(false);
    co_await MoveTo(PlaceOf(position), 0.3f, std::move(ct));
    DestroyToken().ThrowIfCancelled();
    if (placement == _placements)
        Arrive();
}

void QuestMember::SetViewPositionWithoutAnimation(QuestMemberViewPosition position)
{
    _viewPosition = position;
    OnViewPositionChanged();
    // Counted before the kill, because that lets a waiting SetViewPosition go on at once, and it
    // must find itself out of date.
    ++_placements;
    _moveAnimation.Kill();
    GetNode().SetPosition(PlaceOf(position));
    Arrive();
}

void QuestMember::Arrive()
{
    BringEffectUnit();
    onSelectIconActive.Publish(isSelected() && isSelectEnabled());
}

void QuestMember::BringEffectUnit()
{
    // Its position is copied by hand, on each step of a move and on arrival.
    if (_effectUnit)
        _effectUnit->GetNode().SetWorldPosition(GetNode().WorldPosition());
}

// ---- Fingers ----

void QuestMember::OnPointerClick(const PointerEvent& event)
{
    if (isSelectEnabled() && event.id <= 0 && !event.isDrag) // the release of a drag is a click too
        OnClick().Forget();
}

Task<> QuestMember::OnClick(CancelToken ct)
{
    // A dead card only shakes; the handlers are not called.
    if (_cardData->isDead())
        return PlayUnavailableAnimation(std::move(ct));
    // Stays an empty task if there are no handlers.
    Task<> last;
    for (const auto& handler : onClick)
        last = handler(this, _memberIndex, ct);
    return last;
}

Task<> QuestMember::PlayUnavailableAnimation(CancelToken ct)
{
    _animationController->GetAnimator().Play("Damage");
    return _animationController->WaitForEnd(std::move(ct));
}

void QuestMember::OnBeginDrag(const PointerEvent& event)
{
    if (!isDragEnabled())
        return;
    // Placed before the event, so that its handlers already find the card selected.
    SetViewPositionWithoutAnimation(QuestMemberViewPosition::Active);
    onBeginDrag.Publish(*this);
    _draggingFinger = event.id;
    // Measured after the jump to the active place: with the card at y 100 and the finger at 90 it
    // is 10, so a finger at 130 puts the card at 140, within the limits.
    _dragOffset = GetNode().Position() - event.In(*GetNode().Parent());
}

void QuestMember::OnDrag(const PointerEvent& event)
{
    if (!isDragEnabled() || _draggingFinger != event.id)
        return;
    // Only y follows the finger. dragMinY must not exceed dragMaxY, or std::clamp is undefined.
    GetNode().SetY(std::clamp(event.In(*GetNode().Parent()).y + _dragOffset.y, dragMinY, dragMaxY));
    onDrag.Publish(*this);
}

void QuestMember::OnEndDrag(const PointerEvent&)
{
    // Cleared before the check, so that a drag which ends while the group is disabled leaves no
    // finger behind.
    const bool wasDragging = std::exchange(_draggingFinger, {}).has_value();
    if (!isDragEnabled())
        return;
    // The place itself has not changed, so without force the card would stay where the finger left
    // it. The move starts before onEndDrag, so a handler can still replace it with another.
    SetViewPosition(_viewPosition, true).Forget();
    if (wasDragging)
        onEndDrag.Publish(*this);
}
