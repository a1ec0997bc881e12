#include "engine/view/ui/Touch.h"

#include "engine/base/Clock.h"
#include "engine/base/Guarded.h"
#include "engine/view/ui/Canvas.h"
#include "engine/view/ui/CanvasGroup.h"
#include "engine/view/ui/ClipRect.h"
#include "engine/view/ui/Graphic.h"

namespace engine
{

namespace
{

constexpr float DragDistance = 10;
/// A control that is drawn smaller takes touches on this much.
constexpr float LeastTouchSize = 64;
/// A thumb does not come down where it was; on a phone this is half a centimetre.
constexpr float DoubleTapDistance = 64;

/// A component that handles one kind of event.
template<class Handler>
struct Target
{
    Ptr<Component> component;
    Handler* handler = nullptr;

    explicit operator bool() const { return static_cast<bool>(component); }
    bool IsActive() const { return component && component->IsActiveAndEnabled(); }
    Node* GetNode() const { return component ? &component->GetNode() : nullptr; }

    void Tell(void (Handler::*what)(const PointerEvent&), const PointerEvent& event) const
    {
        const Ptr<Component> told = component; // this target may be taken away meanwhile
        Guarded([&] { return told ? Describe(*told) : "a touch"; }, [&] { (handler->*what)(event); });
    }

    static Target OnNode(const Node& node)
    {
        for (Component* component : node.Components())
            if (component->IsActiveAndEnabled())
                if (auto* handler = dynamic_cast<Handler*>(component))
                    return {component, handler};
        return {};
    }
    static Target From(const Node* node)
    {
        for (; node; node = node->Parent())
            if (Target target = OnNode(*node))
                return target;
        return {};
    }
};

struct Finger
{
    PointerEvent event;
    Target<PressHandler> press;
    Target<ClickHandler> click;
    Target<DragHandler> drag;
    bool isOn = false; // the pressed node
};
std::map<int, std::shared_ptr<Finger>> fingers; // a handler may let go of one while it is told of it

struct Tap
{
    double time = -Touch::DoubleTapTime;
    Vec2 position;
    Ptr<Node> control;
    Rect area; // of the control, in the world
};
Tap lastTap;

struct Moment
{
    long frame;
    Vec2 position;
};
std::vector<Moment> presses; // of the last frames
Vec2 primaryPosition;
long primaryDown = -1;
long primaryUp = -1;
bool isBackDown = false;
long backDown = -1;
long backUp = -1;

bool IsInside(const Node* node, const Node& ancestor)
{
    while (node && node != &ancestor)
        node = node->Parent();
    return node != nullptr;
}

// ---- What lies under a point ----

/// Where a control takes touches, seen from its pivot.
Rect TouchArea(const Node& node)
{
    const Rect area = node.Area();
    const Vec2 size = area.Size();
    const Vec2 spare(std::max(0.0f, (LeastTouchSize - size.x) / 2), std::max(0.0f, (LeastTouchSize - size.y) / 2));
    return {area.min - spare, area.max + spare};
}

class Search
{
public:
    explicit Search(Vec2 point) : _point(point) {}

    /// From top to bottom, until the visitor returns true. `isBeside` tells of a touch near a small control.
    void Run(const std::function<bool(Node&, bool isBeside)>& visit)
    {
        _visit = &visit;
        _canvases = Canvas::InOrder();
        for (auto canvas = _canvases.rbegin(); canvas != _canvases.rend(); ++canvas)
            if (Visit(**canvas))
                return;
    }

private:
    bool Visit(Node& node)
    {
        const auto& children = node.Children();
        for (auto child = children.rbegin(); child != children.rend(); ++child)
            if ((*child)->IsActiveInTree() && !IsCanvas(*child) && Visit(**child))
                return true;

        const Vec2 local = node.ToLocal(_point);
        if (!TouchArea(node).Contains(local))
            return false;
        const bool isOn = node.Area().Contains(local);
        return Takes(node, isOn) && Reaches(node) && (*_visit)(node, !isOn);
    }

    bool IsCanvas(const Node* node) const { return std::ranges::find(_canvases, node) != _canvases.end(); }

    static bool Takes(const Node& node, bool isOn)
    {
        for (Component* component : node.Components())
        {
            if (!component->IsActiveAndEnabled())
                continue;
            if (dynamic_cast<PressHandler*>(component) || dynamic_cast<ClickHandler*>(component))
                return true;
            if (!isOn)
                continue;
            const auto* graphic = dynamic_cast<Graphic*>(component);
            if ((graphic && graphic->TakesTouches()) || dynamic_cast<DragHandler*>(component))
                return true;
        }
        return false;
    }

    bool Reaches(const Node& node) const
    {
        if (!CanvasGroup::Over(&node).blocksTouches)
            return false;
        for (const Node* above = &node; above; above = above->Parent())
        {
            const auto* clip = above->Get<ClipRect>();
            if (clip && clip->IsEnabled() && !clip->Shows(_point))
                return false;
            if (IsCanvas(above))
                break;
        }
        return true;
    }

    Vec2 _point;
    const std::function<bool(Node&, bool)>* _visit = nullptr;
    std::vector<Node*> _canvases;
};

/// The nearest node that can be pressed or clicked.
const Node* ControlAt(const Node* node)
{
    while (node && !Target<PressHandler>::OnNode(*node) && !Target<ClickHandler>::OnNode(*node))
        node = node->Parent();
    return node;
}

/// Most of the screen is enough: a control may keep clear of a phone's edges.
bool FillsScreen(const Rect& area)
{
    const Rect screen = Tree::Root().Area();
    return area.Contains(screen.min * 0.8f) && area.Contains(screen.max * 0.8f);
}

/// False for the second half of a double tap, when something else has come under the finger since the first.
bool TakesTap(Vec2 point, Node& control)
{
    const Rect area = TouchArea(control);
    const Tap tap{Clock::Now(), point, &control, {control.ToWorld(area.min), control.ToWorld(area.max)}};
    const bool hurriesOn = FillsScreen(tap.area) && FillsScreen(lastTap.area); // from one message to the next
    if (lastTap.control != &control && !hurriesOn && Touch::IsDoubleTap(point))
        return false;
    lastTap = tap;
    return true;
}

/// In the frame whose events are being read, or else in the coming one.
long FrameOf(bool isFrameRunning)
{
    return isFrameRunning ? Clock::Frame() : Clock::Frame() + 1;
}

/// Ends the press on a control, because its surroundings are dragged.
void TakeAway(Finger& finger)
{
    const Target<PressHandler> press = std::exchange(finger.press, {});
    const bool wasOn = std::exchange(finger.isOn, false);
    if (press.IsActive())
        press.Tell(&PressHandler::OnPointerUp, finger.event);
    if (press && wasOn)
        press.Tell(&PressHandler::OnPointerExit, finger.event);
}

} // namespace

Node* Touch::TopAt(Vec2 point)
{
    Node* top = nullptr;
    Node* beside = nullptr;
    Search(point).Run(
        [&](Node& node, bool isBeside)
        {
            if (!isBeside)
                top = &node;
            else if (!beside)
                beside = &node;
            return !isBeside;
        });
    if (!beside)
        return top;
    // Just beside a small control counts for it, unless that is another control.
    const Node* control = ControlAt(top);
    return !control || IsInside(beside, *control) ? beside : top;
}

bool Touch::IsDoubleTap(Vec2 point)
{
    return Clock::Now() - lastTap.time < DoubleTapTime && (point - lastTap.position).Length() < DoubleTapDistance &&
           lastTap.area.Contains(point); // else another control was meant
}

std::vector<Node*> Touch::AllAt(Vec2 point)
{
    std::vector<Node*> all;
    Search(point).Run(
        [&](Node& node, bool isBeside)
        {
            if (!isBeside)
                all.push_back(&node);
            return false;
        });
    return all;
}

void Touch::Press(int id, Vec2 point)
{
    if (fingers.contains(id))
        Release(id, point); // its release was lost
    const long frame = FrameOf(_isFrameRunning);
    std::erase_if(presses, [frame](const Moment& press) { return press.frame < frame - 1; });
    presses.push_back({frame, point});
    if (id == 0)
    {
        primaryPosition = point;
        primaryDown = frame;
    }

    onPress.Publish(point);

    const auto held = fingers[id] = std::make_shared<Finger>();
    Finger& finger = *held;
    finger.event = {.id = id, .position = point, .pressPosition = point};
    const Node* node = TopAt(point);
    finger.drag = Target<DragHandler>::From(node);
    if (!CanvasGroup::Over(node).interactable)
        return;
    finger.press = Target<PressHandler>::From(node);
    finger.click = Target<ClickHandler>::From(node);
    if (finger.press && finger.click && finger.press.GetNode() != finger.click.GetNode())
    {
        // The button in a cell that can be clicked itself: the nearer one alone is meant.
        if (IsInside(finger.press.GetNode(), *finger.click.GetNode()))
            finger.click = {};
        else
            finger.press = {};
    }
    if (Node* control = finger.press ? finger.press.GetNode() : finger.click.GetNode();
        control && !TakesTap(point, *control))
    {
        finger.press = {};
        finger.click = {};
        return;
    }
    finger.isOn = true;
    if (finger.press)
        finger.press.Tell(&PressHandler::OnPointerDown, finger.event);
}

void Touch::Move(int id, Vec2 point)
{
    if (id == 0)
        primaryPosition = point;
    const auto found = fingers.find(id);
    if (found == fingers.end() || found->second->event.position == point)
        return;
    const auto held = found->second;
    Finger& finger = *held;
    finger.event.delta = point - finger.event.position;
    finger.event.position = point;

    if (finger.drag && !finger.event.isDrag && (point - finger.event.pressPosition).Length() >= DragDistance)
    {
        finger.event.isDrag = true;
        if (finger.drag.IsActive())
            finger.drag.Tell(&DragHandler::OnBeginDrag, finger.event);
        if (finger.press && finger.press.GetNode() != finger.drag.GetNode())
            TakeAway(finger);
        if (finger.click && finger.click.GetNode() != finger.drag.GetNode())
            finger.click = {};
    }
    if (finger.event.isDrag && finger.drag.IsActive())
        finger.drag.Tell(&DragHandler::OnDrag, finger.event);

    if (finger.press)
    {
        const bool isOn = IsInside(TopAt(point), *finger.press.GetNode());
        if (std::exchange(finger.isOn, isOn) && !isOn)
            finger.press.Tell(&PressHandler::OnPointerExit, finger.event);
    }
}

void Touch::Release(int id, Vec2 point)
{
    Move(id, point);
    const auto found = fingers.find(id);
    if (found == fingers.end())
        return;
    if (id == 0)
        primaryUp = FrameOf(_isFrameRunning);
    const Finger finger = std::exchange(*found->second, {});
    fingers.erase(found);

    const bool clicks = finger.click && IsInside(TopAt(point), *finger.click.GetNode());
    if (finger.press.IsActive())
        finger.press.Tell(&PressHandler::OnPointerUp, finger.event);
    if (clicks && finger.click.IsActive())
        finger.click.Tell(&ClickHandler::OnPointerClick, finger.event);
    // Whatever happened to them meanwhile, nothing may stay dragged or pressed.
    if (finger.event.isDrag && finger.drag)
        finger.drag.Tell(&DragHandler::OnEndDrag, finger.event);
    if (finger.press && finger.isOn)
        finger.press.Tell(&PressHandler::OnPointerExit, finger.event);
}

void Touch::ReleaseAll()
{
    while (!fingers.empty())
    {
        const auto [id, finger] = *fingers.begin();
        Release(id, finger->event.position);
    }
}

void Touch::TurnWheel(Vec2 point, float notches)
{
    auto target = Target<DragHandler>::From(TopAt(point));
    while (target && !target.handler->OnWheel(notches))
        target = Target<DragHandler>::From(target.GetNode()->Parent());
}

void Touch::PressBack()
{
    isBackDown = true;
    backDown = FrameOf(_isFrameRunning);
}

void Touch::ReleaseBack()
{
    if (std::exchange(isBackDown, false)) // else the press was meant for a text field
        backUp = FrameOf(_isFrameRunning);
}

int Touch::Count()
{
    return int(fingers.size());
}

bool Touch::IsDown()
{
    return fingers.contains(0);
}

bool Touch::WentDown()
{
    return primaryDown == Clock::Frame();
}

bool Touch::WentUp()
{
    return primaryUp == Clock::Frame();
}

Vec2 Touch::Position()
{
    return primaryPosition;
}

std::vector<Vec2> Touch::NewTouches()
{
    std::vector<Vec2> positions;
    for (const Moment& press : presses)
        if (press.frame == Clock::Frame())
            positions.push_back(press.position);
    return positions;
}

bool Touch::BackWentDown()
{
    return backDown == Clock::Frame();
}

bool Touch::BackWentUp()
{
    return backUp == Clock::Frame();
}

} // namespace engine
