/*
 * Plays touches on a page of boxes and checks which control hears what, and in which order. The
 * small handler components write their node's name and the event into one shared string, which
 * TakeHeard returns and empties, so a check sees what came since the last one. Events arrive
 * during Press, Move and Release themselves, without a step. Engine::Step matters for the time
 * between taps and for the questions about the current frame, such as WentDown. TopAt is asked
 * directly where only the node under a point counts.
 */
#include "tests/engine/view/ui/Page.h"

#include "engine/view/ui/Canvas.h"
#include "engine/view/ui/CanvasGroup.h"
#include "engine/view/ui/ClipRect.h"
#include "engine/view/ui/SolidColor.h"
#include "engine/view/ui/Touch.h"

namespace
{

/// What the controls of a test heard, as "button:down button:up".
std::string heard;

void Hear(const Component& component, std::string_view event)
{
    heard += fmt::format("{}{}:{}", heard.empty() ? "" : " ", component.GetNode().name, event);
}

std::string TakeHeard()
{
    // Empties the string as it is read. Without that, a later check would see the earlier events
    // again.
    return std::exchange(heard, {});
}

struct Button : Component, PressHandler
{
    void OnPointerDown(const PointerEvent&) override { Hear(*this, "down"); }
    // A release caused by a drag is written differently, so that tests can tell it from a finger
    // that was lifted.
    void OnPointerUp(const PointerEvent& event) override { Hear(*this, event.isDrag ? "up-drag" : "up"); }
    void OnPointerExit(const PointerEvent&) override { Hear(*this, "exit"); }
};

struct Clickable : Component, ClickHandler
{
    void OnPointerClick(const PointerEvent&) override { Hear(*this, "click"); }
};

struct Draggable : Component, DragHandler
{
    void OnBeginDrag(const PointerEvent&) override { Hear(*this, "begin"); }
    void OnDrag(const PointerEvent&) override { Hear(*this, "drag"); }
    void OnEndDrag(const PointerEvent&) override { Hear(*this, "end"); }
};

// Clears what an earlier test left in the shared string. Its destructor runs before that of Page,
// so touches still held are released while the page is there.
struct TouchPage : Page
{
    TouchPage() { heard.clear(); }
    ~TouchPage() { Touch::ReleaseAll(); }

    // Press and release at one point with no time between them.
    static void Tap(Vec2 point)
    {
        Touch::Press(0, point);
        Touch::Release(0, point);
    }
    // Takes page coordinates from the upper left corner. A point with no node gives "nothing", so
    // tests can compare plain names.
    static std::string NameAt(float left, float top)
    {
        const Node* node = Touch::TopAt(Point(left, top));
        return node ? node->name : "nothing";
    }
};

} // namespace

TEST_CASE_FIXTURE(TouchPage, "a control hears of a touch from its press to its exit")
{
    Node& button = Box("button", root, 0, 0, 200, 100);
    button.Add<Button>();
    button.Add<Clickable>();
    // The picture takes touches but handles none, so a touch on it goes up to the button it lies
    // in.
    Node& picture = Box("picture", button, 50, 20, 100, 60);
    picture.Add<SolidColor>().SetTakesTouches(true);

    SUBCASE("tapped")
    {
        Tap(Point(60, 30));
        CHECK(TakeHeard() == "button:down button:up button:click button:exit");
    }
    SUBCASE("left before the release")
    {
        Touch::Press(0, Point(10, 10));
        // From the bare button onto its picture is still inside the button, so no exit is told.
        Touch::Move(0, Point(150, 50));
        CHECK(TakeHeard() == "button:down");
        // Outside, the exit comes before the release. The button still hears up, but there is no
        // click.
        Touch::Move(0, Point(500, 50));
        Touch::Release(0, Point(600, 50));
        CHECK(TakeHeard() == "button:exit button:up");
    }
    SUBCASE("left and entered again")
    {
        Touch::Press(0, Point(10, 10));
        Touch::Move(0, Point(500, 50));
        // The release is back inside, which is enough for a click even after an exit. A second
        // exit then closes the touch.
        Touch::Release(0, Point(10, 10));
        CHECK(TakeHeard() == "button:down button:exit button:up button:click button:exit");
    }
    SUBCASE("hidden while it was pressed: it must not stay pressed")
    {
        Touch::Press(0, Point(10, 10));
        // A hidden button gets an exit but neither up nor click, so a control has to drop its
        // pressed look on exit too.
        button.SetActive(false);
        Touch::Release(0, Point(10, 10));
        CHECK(TakeHeard() == "button:down button:exit");
    }
    SUBCASE("destroyed while it was pressed")
    {
        Touch::Press(0, Point(10, 10));
        // The node is gone before the release, which must not reach it: nothing follows the down.
        button.DestroyNow();
        Touch::Release(0, Point(10, 10));
        CHECK(TakeHeard() == "button:down");
    }
}

TEST_CASE_FIXTURE(TouchPage, "a drag")
{
    Node& list = Box("list", root, 0, 0, 400, 400);
    list.Add<Draggable>();
    Node& cell = Box("cell", list, 0, 0, 400, 100);
    cell.Add<Button>();
    cell.Add<Clickable>();

    SUBCASE("takes the touch away from the button under the finger")
    {
        Touch::Press(0, Point(50, 50));
        Touch::Move(0, Point(50, 55)); // a trembling hand
        CHECK(TakeHeard() == "cell:down");
        // Now 30 from the press, where 5 was not enough. The list begins its drag first, then the
        // cell loses the touch with up and exit, and only then the first drag is told.
        Touch::Move(0, Point(50, 80));
        CHECK(TakeHeard() == "list:begin cell:up-drag cell:exit list:drag");
        // The release is at another point than the last move, so one more drag comes before the
        // end. The cell gets no click.
        Touch::Release(0, Point(50, 70));
        CHECK(TakeHeard() == "list:drag list:end");
    }
    SUBCASE("that ends over the node that it moves still clicks")
    {
        // With its own drag handler the cell is found before the list, which hears nothing. The
        // release alone, 40 away from the press, is enough to begin the drag.
        cell.Add<Draggable>();
        Touch::Press(0, Point(50, 50));
        Touch::Release(0, Point(90, 50));
        CHECK(TakeHeard() == "cell:down cell:begin cell:drag cell:up-drag cell:click cell:end cell:exit");
    }
}

TEST_CASE_FIXTURE(TouchPage, "in a cell that can be clicked, its button alone is meant")
{
    Node& cell = Box("cell", root, 0, 0, 400, 100);
    cell.Add<Clickable>();
    Node& button = Box("button", cell, 200, 0, 200, 100);
    // The button handles presses but no clicks. A tap on it still does not fall through to the
    // click of the cell around it.
    button.Add<Button>();
    Tap(Point(300, 50));
    CHECK(TakeHeard() == "button:down button:up button:exit");
    Tap(Point(100, 50));
    CHECK(TakeHeard() == "cell:click");
}

TEST_CASE_FIXTURE(TouchPage, "the second of two quick taps never reaches what came up in between")
{
    Box("draw", root, 0, 0, 400, 100).Add<Clickable>();
    Tap(Point(100, 50));
    Tap(Point(100, 50));
    CHECK(TakeHeard() == "draw:click draw:click");

    // Comes up over "draw", where the last tap was. A tap 0.3 seconds later and about 45 away
    // still counts as part of the quick pair and is dropped.
    Box("yes", root, 0, 0, 400, 100).Add<Clickable>();
    Engine::Step(0.3f);
    Tap(Point(140, 70));
    CHECK(TakeHeard() == "");
    SUBCASE("but somewhere else")
    {
        Tap(Point(200, 50));
    }
    SUBCASE("but a little later")
    {
        // Now 0.5 seconds after the last tap on "draw", but only 0.2 after the dropped one, so a
        // dropped tap does not start the wait again.
        Engine::Step(0.2f);
        Tap(Point(140, 70));
    }
    CHECK(TakeHeard() == "yes:click");
}

TEST_CASE_FIXTURE(TouchPage, "a quick tap on the neighbour counts, however near it is")
{
    Box("less", root, 0, 0, 64, 64).Add<Clickable>();
    Box("more", root, 64, 0, 64, 64).Add<Clickable>();
    Tap(Point(50, 32));
    // Only 28 from the first tap, nearer than the one dropped in the test before, but both
    // controls were there from the start.
    Tap(Point(78, 32));
    CHECK(TakeHeard() == "less:click more:click");
}

TEST_CASE_FIXTURE(TouchPage, "one may hurry from one whole screen to the next, in a window of any shape")
{
    for (const Vec2 pixels : {Vec2{1280, 720}, Vec2{600, 480}, Vec2{2560, 1080}})
    {
        CAPTURE(pixels.x);
        // Scales the window so that 1280 x 720 just fits inside: 600 x 480 has the smaller ratio
        // 600 / 1280 and becomes 1280 x 1024.
        Tree::SetScreenSize(pixels * (1 / std::min(pixels.x / 1280, pixels.y / 720)));
        for (const char* name : {"first", "second"})
        {
            Node& page = Node::Create(name, root);
            page.Add<Canvas>().SetDesign({1280, 720}, Canvas::Fitting::Inside);
            Node& control = Node::Create("whole", page);
            control.SetAnchors({0, 0}, {1, 1});
            control.Add<Clickable>();
            // The middle of the screen. The second page has just come up over the first, yet its
            // tap at the same point must count.
            Tap({0, 0});
        }
        CHECK(TakeHeard() == "whole:click whole:click");
        // Pages of earlier shapes stay below, so time has to pass before the next first tap on a
        // new page.
        Engine::Step(1);
    }
}

TEST_CASE_FIXTURE(TouchPage, "what a touch reaches")
{
    Node& back = Box("back", root, 0, 0, 300, 300);
    back.Add<Clickable>();
    Node& front = Box("front", root, 100, 100, 300, 300);
    front.Add<SolidColor>().SetTakesTouches(true);
    // Reaches from 350 to 450, while its parent ends at 400. The check at 440 shows that a child
    // is found outside its parent as long as nothing clips it.
    Node& inner = Box("inner", front, 250, 0, 100, 100); // stands out of its parent
    inner.Add<Clickable>();

    CHECK(NameAt(50, 50) == "back");
    CHECK(NameAt(150, 150) == "front");
    CHECK(NameAt(360, 150) == "inner");
    CHECK(NameAt(440, 150) == "inner");
    CHECK(NameAt(600, 600) == "nothing");

    SUBCASE("not a picture that takes none")
    {
        front.Get<SolidColor>()->SetTakesTouches(false);
    }
    SUBCASE("not what is hidden")
    {
        front.SetActive(false);
    }
    SUBCASE("not a group that lets touches through")
    {
        front.Add<CanvasGroup>().SetBlocksTouches(false);
    }
    SUBCASE("not what is cut off")
    {
        // Leaves only 300 to 400 of the front, which cuts off the shared point at 150 as well as
        // the part of inner beyond 400.
        front.Add<ClipRect>().SetPadding({200, 0, 0, 0});
        CHECK(NameAt(440, 150) == "nothing");
    }
    SUBCASE("first the canvas that lies on top")
    {
        // The back lies first in the tree, so it is the sorting order that lifts it over the
        // front.
        back.Add<Canvas>().SetSortingOrder(1);
        front.Add<Canvas>();
    }
    // Each subcase takes the front away from this point in its own way, so the back is found
    // instead.
    CHECK(NameAt(150, 150) == "back");
}

TEST_CASE_FIXTURE(TouchPage, "a group that cannot be touched keeps touches from its controls and from what lies behind")
{
    Box("back", root, 0, 0, 300, 300).Add<Clickable>();
    Node& group = Box("group", root, 0, 0, 300, 300);
    // The tap is swallowed: neither the button inside nor the box behind hears it.
    group.Add<CanvasGroup>().SetInteractable(false);
    Node& button = Box("button", group, 0, 0, 300, 300);
    button.Add<Button>();
    Tap(Point(50, 50));
    CHECK(TakeHeard() == "");

    // Its own group cuts the button off from the setting above it, so it can be touched again.
    button.Add<CanvasGroup>().SetIgnoresParents(true);
    Tap(Point(50, 50));
    CHECK(TakeHeard() == "button:down button:up button:exit");
}

TEST_CASE_FIXTURE(TouchPage, "a small control takes touches beside it, but not those of its neighbour")
{
    Node& cell = Box("cell", root, 0, 0, 400, 100);
    cell.Add<Clickable>();
    Box("left", cell, 100, 40, 20, 20).Add<Clickable>();
    Box("right", cell, 125, 40, 20, 20).Add<Clickable>();
    // 10 beside the left box is still near enough, and so is 15 beside the right one, but 30 is
    // not. At 119 and 126 the margins of both could apply, and the box that really holds the point
    // wins.
    CHECK(NameAt(90, 50) == "left");
    CHECK(NameAt(119, 50) == "left");
    CHECK(NameAt(126, 50) == "right");
    CHECK(NameAt(160, 50) == "right");
    CHECK(NameAt(70, 50) == "cell");
}

TEST_CASE_FIXTURE(TouchPage, "touches and the back key are told in the frame that follows them, and in no other")
{
    Engine::Step(0);
    Touch::Press(0, Point(10, 20));
    Touch::Press(1, Point(30, 40));
    Touch::PressBack();
    Engine::Step(0);
    CHECK(Touch::WentDown());
    CHECK(Touch::IsDown());
    CHECK(Touch::Count() == 2);
    CHECK(Touch::NewTouches() == std::vector{Point(10, 20), Point(30, 40)});
    CHECK(Touch::BackWentDown());

    // A second step without new input ends the news of the press, while the state of being held
    // goes on.
    Engine::Step(0);
    CHECK_FALSE(Touch::WentDown());
    CHECK(Touch::IsDown());
    CHECK(Touch::NewTouches().empty());
    CHECK_FALSE(Touch::BackWentDown());

    // Touch 1 is still held, yet IsDown turns false with the release of touch 0. The fixture lets
    // go of the other one.
    Touch::Release(0, Point(10, 20));
    Touch::ReleaseBack();
    Engine::Step(0);
    CHECK(Touch::WentUp());
    CHECK_FALSE(Touch::IsDown());
    CHECK(Touch::BackWentUp());
}
