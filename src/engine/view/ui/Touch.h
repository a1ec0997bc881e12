#pragma once

#include "engine/base/Node.h"

namespace engine
{

/// What a control hears of a finger, or of the mouse.
struct PointerEvent
{
    int id = 0;    // 0 is the first finger, and the mouse
    Vec2 position; // in the world, like pressPosition
    Vec2 pressPosition;
    Vec2 delta;          // since the last event
    bool isDrag = false; // it moved further than a trembling hand, on something that can be dragged

    /// Where it is in a node, seen from the node's pivot.
    Vec2 In(const Node& node) const { return node.ToLocal(position); }
};

// What a component derives from to hear of touches on its node. A touch goes to the nearest node, from the touched one
// upwards, that handles it; each of the three kinds by itself.

/// Every press ends with an exit, on a finger's way out of the node or after its release.
class PressHandler
{
public:
    virtual void OnPointerDown(const PointerEvent&) {}
    virtual void OnPointerUp(const PointerEvent&) {}
    virtual void OnPointerExit(const PointerEvent&) {}

protected:
    ~PressHandler() = default;
};

/// Pressed and released on the same node; also at the end of a drag that the same node handles, before OnEndDrag.
class ClickHandler
{
public:
    virtual void OnPointerClick(const PointerEvent&) = 0;

protected:
    ~ClickHandler() = default;
};

/// A drag takes the touch away from a control on the dragged node: that one gets up and exit, and no click.
class DragHandler
{
public:
    virtual void OnBeginDrag(const PointerEvent&) {}
    virtual void OnDrag(const PointerEvent&) = 0;
    virtual void OnEndDrag(const PointerEvent&) {}
    /// Notches of the mouse wheel, above 0 towards the end. False leaves them to what can be dragged further out.
    virtual bool OnWheel(float) { return false; }

protected:
    ~DragHandler() = default;
};

/// Fingers on the screen, and the back key. Points are places in the world. What is reported between two frames belongs
/// to the coming one.
class Touch
{
public:
    static void Press(int id, Vec2 point);
    static void Move(int id, Vec2 point);
    static void Release(int id, Vec2 point);
    static void ReleaseAll();
    static void TurnWheel(Vec2 point, float notches);
    static void PressBack();
    static void ReleaseBack();

    /// Before any control hears of it.
    inline static Event<Vec2> onPress;

    static int Count();

    // The first finger, or the mouse, wherever it is.
    static bool IsDown();
    static bool WentDown(); // in this frame
    static bool WentUp();
    static Vec2 Position();
    /// Where fingers were put down in this frame.
    static std::vector<Vec2> NewTouches();

    static bool BackWentDown();
    static bool BackWentUp();

    /// What a touch there would reach: the topmost node that takes touches, or null.
    static Node* TopAt(Vec2 point);
    /// All that take touches there, the topmost first. To pass an event on, call the handler of one of them.
    static std::vector<Node*> AllAt(Vec2 point);

    /// The second of two quick taps reaches no other control than the first: nobody has yet seen what came there since.
    /// Only through whole screens, which are read, one may hurry.
    static constexpr double DoubleTapTime = 0.45;
    /// Whether a tap there would now be such a second one.
    static bool IsDoubleTap(Vec2 point);

private:
    friend class Stage;
    inline static bool _isFrameRunning = false; // while the frame reads its events
};

} // namespace engine
