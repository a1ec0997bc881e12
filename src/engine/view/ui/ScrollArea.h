#pragma once

#include "engine/view/ui/Touch.h"

namespace engine
{

/// Moves its content under the finger. Switched off, it stands still. A ClipRect on the same node cuts off what stands
/// out.
class ScrollArea final : public Component, public DragHandler
{
public:
    Event<> onScroll;
    // A drag reaches only the first handler of a node; the others hear of it here.
    Event<const PointerEvent&> onBeginDrag;
    Event<const PointerEvent&> onEndDrag;
    Event<float> onWheel;

    /// 0 at the left and the top, 1 at the right and the bottom. 0 while everything is in view.
    Vec2 GetPosition() const;
    void SetPosition(Vec2 position);
    /// The same in units, from the left and the top.
    Vec2 GetOffset() const;
    void SetOffset(Vec2 offset);
    Vec2 GetRange() const;

    void SetContent(Node& content) { _content = &content; }
    const Node* GetBar() const { return _bar; }
    void SetHorizontal(bool horizontal) { _horizontal = horizontal; }
    void SetVertical(bool vertical) { _vertical = vertical; }
    Vec2 GetVelocity() const { return _velocity; } // units a second
    void Stop();
    /// Stops, and no longer follows the finger that holds it.
    void LetGo();
    /// Locked, it hears neither a new drag nor the wheel, and moves only by SetOffset.
    void SetLocked(bool locked) { _isLocked = locked; }
    /// Without ends, any offset is one to rest at.
    void SetEndless(bool endless) { _isEndless = endless; }
    bool FollowsWheel() const { return _wheelLeft != 0; }
    bool IsDragged() const { return _isDragged; }

    void OnBeginDrag(const PointerEvent& event) override;
    void OnDrag(const PointerEvent& event) override;
    void OnEndDrag(const PointerEvent& event) override;
    bool OnWheel(float notches) override;

    FIELDS(Component, _content, _bar, _horizontal, _vertical, onScroll)

protected:
    void Created() override;
    void Update() override;
    void Disabled() override { LetGo(); }

private:
    Rect ContentArea() const;
    void Glide(float Vec2::* axis, Vec2& offset, float seconds);
    void FollowWheel(Vec2& offset, float seconds);
    void ShowBar();

    OptionalPtr<Node> _content; // by default the first child
    OptionalPtr<Node> _bar;     // the moving part; its parent is the track, hidden while everything is in view
    bool _horizontal = false;
    bool _vertical = true;

    bool _isLocked = false;
    bool _isEndless = false;
    bool _isDragged = false;
    float _wheelLeft = 0; // of the way that the wheel has asked for
    Vec2 _dragStart;
    Vec2 _offsetAtStart;
    Vec2 _lastOffset;
    Vec2 _velocity;
};

} // namespace engine
