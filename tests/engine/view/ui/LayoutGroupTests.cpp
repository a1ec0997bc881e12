/*
 * Checks where layout groups, content fitting, safe areas and backdrops put their nodes. Small
 * trees are built from layout markup under the root, a test changes a node, the text or the
 * screen, and Engine::Step or ArrangeNow carries the change through. Place then reads the result
 * back as left, top, width and height. The step between a change and its check matters, since new
 * places are worked out there. The label tests count on one 永 being 24 wide and 36 high.
 */
#include "tests/engine/view/ui/Page.h"

#include "engine/base/Layout.h"
#include "engine/view/ui/Label.h"
#include "engine/view/ui/LayoutGroup.h"
#include "engine/view/ui/SafeArea.h"

namespace
{

struct LayoutPage : Page
{
    /// Three boxes of 10 x 20, 20 x 30 and 30 x 40 in a node of 200 x 100.
    Node& Group(std::string_view component)
    {
        // The component comes first inside the node and arranges the three boxes after it.
        // FAIL_CHECK reports markup errors without ending the test, and a step of no time is
        // enough to arrange the group.
        const Layout layout("test", fmt::format(R"(<node name="group" size="200 100">{}
            <node name="a" size="10 20"/><node name="b" size="20 30"/><node name="c" size="30 40"/></node>)",
                                                component));
        std::vector<std::string> errors;
        Node& group = layout.Build(errors);
        for (const std::string& error : errors)
            FAIL_CHECK(error);
        group.SetParent(root);
        Engine::Step(0);
        return group;
    }
    // Joins the places of the active children in their order, so one string covers position, size
    // and sequence. Hidden children are left out.
    static std::string Places(const Node& group)
    {
        std::string places;
        for (const Node* child : group.Children())
            if (child->IsActive())
                places += (places.empty() ? "" : ", ") + Place(*child);
        return places;
    }
};

} // namespace

TEST_CASE_FIXTURE(LayoutPage, "groups place their children")
{
    struct Case
    {
        const char* what;
        const char* group;
        const char* places;
    };
    // The group is 200 x 100 and the boxes are 60 wide together. Centred with 20 kept free at the
    // left and 10 at the top, the row starts at 20 + (180 - 60) / 2 = 80. Filling with two gaps of
    // 10 gives (200 - 20) / 3 = 60 each. Two grid cells need 90 + 10 + 90 = 190, a third would not
    // fit and starts a row at 40 + 5 = 45.
    const Case cases[] = {
        {"side by side", R"(<HorizontalGroup spacing="5"/>)", "0 0 10 20, 15 0 20 30, 40 0 30 40"},
        {"centred in what the padding leaves", R"(<HorizontalGroup padding="20 10 0 0" align="center"/>)",
         "80 45 10 20, 90 40 20 30, 110 35 30 40"},
        {"at the right", R"(<HorizontalGroup align="bottom-right"/>)", "140 80 10 20, 150 70 20 30, 170 60 30 40"},
        {"filling the row", R"(<HorizontalGroup spacing="10" childWidth="Fill" childHeight="Fill"/>)",
         "0 0 60 100, 70 0 60 100, 140 0 60 100"},
        {"below each other, as wide as the group", R"(<VerticalGroup padding="8" spacing="4" childWidth="Fill"/>)",
         "8 8 184 20, 8 32 184 30, 8 66 184 40"},
        {"in as many columns as fit", R"(<GridGroup cellSize="90 40" spacing="10 5"/>)",
         "0 0 90 40, 100 0 90 40, 0 45 90 40"},
        {"in one column", R"(<GridGroup cellSize="90 20" columns="1" align="top"/>)",
         "55 0 90 20, 55 20 90 20, 55 40 90 20"},
    };
    for (const Case& one : cases)
    {
        CAPTURE(one.what);
        Node& group = Group(one.group);
        CHECK(Places(group) == one.places);
        // Removed at once, so that the next case does not find this group still under the root.
        group.DestroyNow();
    }
}

TEST_CASE_FIXTURE(LayoutPage, "a group follows its children")
{
    Node& group = Group(R"(<HorizontalGroup/><FitToContent/>)");
    CHECK(Place(group) == "0 0 60 40");
    group.Find("c")->SetActive(false);
    Engine::Step(0);
    CHECK(Place(group) == "0 0 30 30");
    // With c still hidden and b ignored, a alone decides the size: 50 x 20.
    group.Find("a")->SetWidth(50);
    group.Find("b")->Add<LayoutElement>().ignored = true;
    Engine::Step(0);
    CHECK(Place(group) == "0 0 50 20");
}

TEST_CASE_FIXTURE(LayoutPage, "a text that grows moves what stands below it, through all groups")
{
    const Layout layout("test", R"(
        <node name="list" size="240 0">
            <VerticalGroup childWidth="Fill" childHeight="Preferred"/><FitToContent width="false"/>
            <node name="cell"><VerticalGroup padding="0 10 0 0" childWidth="Fill" childHeight="Preferred"/>
                <label name="text" text="永"/></node>
            <label name="end" text="永"/>
        </node>)");
    Node& list = layout.Instantiate(root);
    Engine::Step(0);
    CHECK(Place(*list.Find("text")) == "0 10 240 36");
    CHECK(Place(*list.Find("end")) == "0 46 240 36");

    // Twelve glyphs need 12 * 24 = 288, more than the 240 of the list, so the label takes two
    // lines of 36. The cell grows to 10 + 72 = 82, which is where the end label moves, and the
    // list to 82 + 36 = 118.
    list.Find("text")->Get<Label>()->SetText("永永永永永永永永永永永永");
    Engine::Step(0);
    CHECK(Place(*list.Find("text")) == "0 10 240 72");
    CHECK(Place(*list.Find("end")) == "0 82 240 36");
    CHECK(Place(list) == "0 0 240 118");

    // At 480 the text fits on one line again, so the end label returns to 46. The list widens
    // around its middle at 120, which puts its left edge at -120.
    list.SetWidth(480);
    Engine::Step(0);
    CHECK(Place(*list.Find("end")) == "-120 46 480 36");
}

TEST_CASE_FIXTURE(LayoutPage, "a bubble is as wide as its text, up to a limit, and stays at its corner")
{
    const Layout layout("test", R"(
        <node name="bubble" anchor="top-right">
            <VerticalGroup padding="10" childWidth="Preferred" childHeight="Preferred"/><FitToContent maxWidth="116"/>
            <label name="text" text="永"/>
        </node>)");
    Node& bubble = layout.Instantiate(root);
    Engine::Step(0);
    CHECK(Place(bubble) == "1236 0 44 56");
    // One glyph made the bubble 24 + 20 = 44 wide. Six would need 144 + 20 = 164, so the limit of
    // 116 holds: 96 remain for the text, four glyphs a line, and two lines make 72 + 20 = 92. The
    // right edge stays at 1280.
    bubble.Find("text")->Get<Label>()->SetText("永永永永永永");
    Engine::Step(0);
    CHECK(Place(bubble) == "1164 0 116 92");
}

TEST_CASE_FIXTURE(LayoutPage, "a safe area keeps the same distance on both sides")
{
    Node& area = Node::Create("area", root);
    area.Add<SafeArea>();
    // The 44 is taken off both sides, 1280 - 2 * 44 = 1192, while the 21 leaves the height alone.
    SafeArea::SetCutOff({44, 0, 0, 21});
    Engine::Step(0);
    CHECK(Place(area) == "44 0 1192 720");
    // The cut-off belongs to the class and not to the node, so it is set back here, which also
    // keeps it from later tests.
    SafeArea::SetCutOff({});
    Engine::Step(0);
    CHECK(Place(area) == "0 0 1280 720");
}

TEST_CASE_FIXTURE(Page, "a backdrop covers a screen of any shape, and stays mirrored")
{
    const Node& place =
        Layout("test", R"(<node anchor="center" size="1280 720" scale="-1 1"><Backdrop/></node>)").Instantiate(root);
    // The larger of the two ratios to 1280 x 720 wins: 900 / 720 = 1.25, then 1920 / 1280 = 1.5.
    // The last screen shows that the scale is worked out afresh and does not build up.
    for (const auto& [screen, scale] : {std::pair{Vec2{1280, 900}, 1.25f}, {{1920, 720}, 1.5f}, {{1280, 720}, 1.0f}})
    {
        Tree::SetScreenSize(screen);
        Engine::Step(0.01f);
        CHECK(place.Scale().x == -scale);
        CHECK(place.Scale().y == scale);
    }
}

TEST_CASE_FIXTURE(Page, "a backdrop keeps its focus in view, and one inside another is not enlarged twice")
{
    const Node& place = Layout("test", R"(<node anchor="center" size="1280 720"><Backdrop focus="1 0"/>
        <node name="Inner" anchor="center" size="1280 720"><Backdrop/></node></node>)")
                            .Instantiate(root);
    // On 1280 x 900 the backdrop is 1.25 times as large, 1600 wide, and hangs over by 160 on each
    // side. Moving it by -160 brings its right edge, the focus, to the edge of the screen. On 1600
    // x 720 it is 900 high, and -90 brings its top into view.
    for (const auto& [screen, at] :
         {std::pair{Vec2{1280, 900}, Vec2{-160, 0}}, {{1600, 720}, {0, -90}}, {{1280, 720}, {0, 0}}})
    {
        Tree::SetScreenSize(screen);
        Engine::Step(0.01f);
        CHECK(place.Position() == at);
        CHECK(place.Find("Inner")->Scale().x == 1);
    }
}

TEST_CASE_FIXTURE(Page, "a group that is emptied and filled again has no gaps, and can be arranged at once in depth")
{
    Node& outer = Layout("test", R"(<verticalGroup size="100 300">
        <verticalGroup name="Inner" size="100 0"><FitToContent width="false"/><node name="Row" size="100 40"/></verticalGroup>
        <node name="Below" size="100 10"/></verticalGroup>)")
                      .Instantiate(root);
    Engine::Step(0.01f);
    Node& inner = *outer.Find("Inner");
    // The old row can still be found after this call and serves as the model for its own
    // replacement, but it must no longer take up room.
    inner.DestroyChildren();
    const Node& first = inner.Find("Row")->Copy();
    first.Copy();
    // No step runs here. Inner has to grow to two rows of 40 before outer places Below at 80, so
    // both depths are settled in this one call.
    outer.ArrangeNow();
    CHECK(Place(first) == "0 0 100 40");
    CHECK(Place(*outer.Find("Below")) == "0 80 100 10");
}
