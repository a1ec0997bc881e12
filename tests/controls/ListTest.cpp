/*
 * Checks the scrolling lists, grids and rings: which cells exist, where they stand and what they
 * show after jumps, drags, turns of the wheel and changes of the items. The exact places follow
 * from the sizes, spacing and padding in the layouts. The cells make the state visible: NumberCell
 * by its number, SlowCell by a log of finished fills, AcrossCell by the name of its node.
 */
#include "controls/list/FocusOnScrollView.h"
#include "controls/list/GridView.h"
#include "controls/list/RotationSlider.h"
#include "controls/list/ScrollRectView.h"
#include "controls/list/SimpleFocusOnCell.h"
#include "engine/base/ComponentClass.h"
#include "tests/controls/ListPage.h"

namespace
{

/// Shows its number once that has been loaded.
class SlowCell final : public WaitingListCell<int>
{
public:
    std::string log;

protected:
    // A negative number fails only after the wait, so it holds the cell as long as a good one
    // does, and leaves nothing in the log.
    Task<> Fill(int number) override
    {
        co_await Delay(0.1);
        if (number < 0)
            throw Cancelled();
        log += std::to_string(number);
    }
};

class AcrossCell final : public FocusOnCell
{
    void UpdateContent(const FocusOnCellItemData&) override { GetNode().name = IsSelected() ? "Chosen" : "Other"; }
    // 0.5 is the middle, and 1 stands for the list's width of 500: 0.7 gives 100.
    void UpdatePosition(float position) override { GetNode().SetX((position - 0.5f) * 500); }
};

struct Rows : ListPage
{
    // Row n starts at 20 + 100 * n and is 400 - 2 * 20 = 360 wide; the places checked below rest
    // on this.
    ScrollRectView& list =
        Show<ScrollRectView>(R"(<use layout="ui/list" size="400 300" spacing="10" padding="20" empty="none">
        <node size="0 90"><NumberCell/><BaseButton onClick="OnClickCell"/></node></use>)");
};

} // namespace

COMPONENT(NumberCell)
COMPONENT(SlowCell)
COMPONENT(AcrossCell)

TEST_CASE_FIXTURE(Rows, "a list makes only the cells that are in view, however many items it has")
{
    list.SetItems(Numbers(0));
    CHECK(Seen(list) == "");
    CHECK(root.Find("Empty")->IsActive());
    list.JumpTo(3);
    list.SetItems(Numbers(1));
    CHECK(Seen(list) == "0");
    CHECK(!root.Find("Empty")->IsActive());
    CHECK(Place(*list.GetCellNode(0)) == "20 20 360 90");

    list.SetItems(Numbers(10000));
    // The tops are 20, 120, 220 and 320, so a cell just past the height of 300 is made too.
    CHECK(Seen(list) == "0 1 2 3");
    list.ScrollTo(9999, 1, Ease::Linear, ListAlignment::Lower);
    Wait(1.1);
    CHECK(Seen(list) == "9996 9997 9998 9999");
    CHECK(Place(*list.GetCellNode(9999)) == "20 190 360 90");
    CHECK(list.GetCellPool<NumberCell>().size() <= 5);
}

TEST_CASE_FIXTURE(Rows, "a jump selects its item and brings it to the place that it names")
{
    list.SetItems(Numbers(50));
    // Upper keeps the padding of 20, Middle is (300 - 90) / 2 = 105, Lower is 300 - 20 - 90 = 190.
    // The value 5 lands where Middle does.
    for (const auto& [alignment, place] : {std::pair{ListAlignment::Upper, "20 20 360 90"},
                                           {ListAlignment::Middle, "20 105 360 90"},
                                           {ListAlignment::Lower, "20 190 360 90"},
                                           {ListAlignment(5), "20 105 360 90"}})
    {
        list.JumpTo(20, alignment);
        CHECK(Place(*list.GetCellNode(20)) == place);
    }
    CHECK(list.GetCellNode(20)->Get<NumberCell>()->IsSelected());
    const int fills = NumberCell::fills;
    list.UpdateSelection(20);
    CHECK(NumberCell::fills == fills);

    list.GetNode().SetHeight(500);
    Wait(0.01);
    // Item 20 stays in the middle of the new height: its top, 2020, less (500 - 90) / 2 = 205.
    CHECK(list.GetScrollPosition() == 1815);
    list.ReloadData(false);
    CHECK(list.GetScrollPosition() == 1815);
    // Shows other data without replacing the items: ReloadData brings the 50 back, and returns to
    // the start unless it is given false.
    list.UpdateData(std::vector{7, 8});
    CHECK(Seen(list) == "7 8");
    list.ReloadData();
    CHECK(list.DataCount() == 50);
    CHECK(list.GetScrollPosition() == 0);
}

TEST_CASE_FIXTURE(Rows, "items may change while the list glides, and by a tap on one of them")
{
    list.SetItems(Numbers(1000));
    Drag({200, 280}, {0, -270});
    Wait(0.3);
    // More than the 270 of the finger, so the list has been gliding by itself.
    REQUIRE(list.GetScrollPosition() > 600);
    list.SetItems(std::vector{5, 6}, false);
    CHECK(Seen(list) == "5 6");
    Wait(1);
    CHECK(list.GetScrollPosition() == 0);

    // Replaces the items from within the tap on one of them; number is a copy and does not go with
    // them.
    list.OnItemClicked<int>([&](int number) { list.SetItems(std::vector{number}); });
    Tap(*list.GetCellNode(1));
    CHECK(Seen(list) == "6");
    CHECK_THROWS_AS(list.ItemList<std::string>(), std::logic_error);
}

TEST_CASE_FIXTURE(Rows, "the wheel scrolls a list up to its ends, and takes it from a jump")
{
    list.SetItems(Numbers(10));
    list.ScrollTo(9, 5, Ease::Linear);
    // One notch is 100. Ten rows with spacing and padding make 1030, and less the 300 in view the
    // end is 730. The jump of 5 seconds still runs at the first turn and must give way.
    for (const auto& [notches, position] : {std::pair{2.f, 200}, {20.f, 730}, {-1.f, 630}})
    {
        Touch::TurnWheel(Point(200, 150), notches);
        Wait(0.6);
        CHECK(list.GetScrollPosition() == doctest::Approx(position).epsilon(0.001));
    }
}

TEST_CASE_FIXTURE(ListPage, "a grid has as many columns as fit, in its middle, and its cells appear one after another")
{
    auto& grid = Show<GridView>(R"(<use layout="ui/grid" size="400 200" padding="0" gap="20" spacing="20">
        <node size="100 100"><NumberCell animType="SCALE"/></node></use>)");
    grid.SetItems(Numbers(100));
    // Three columns take 340 of the 400, and four would need 460. The 60 left over put 30 on each
    // side, so cell 4 stands at 30 + 120 = 150.
    CHECK(grid.StartAxisCellCount() == 3);
    const auto hasAppeared = [&](int index) { return grid.GetCellNode(index)->Scale().x > 0; };
    Wait(0.03);
    CHECK((hasAppeared(0) && hasAppeared(1) && !hasAppeared(2)));
    Wait(0.05);
    CHECK((hasAppeared(2) && !hasAppeared(3)));
    Wait(1);
    CHECK(Place(*grid.GetCellNode(4)) == "150 120 100 100");
    grid.JumpTo(99);
    CHECK(Seen(grid) == "96 97 98 99");

    // Just enough for two columns: 99 moves to the second place of row 49, with its centre at 120
    // + 50 = 170.
    grid.GetNode().SetWidth(220);
    Wait(1);
    CHECK(Seen(grid) == "96 97 98 99");
    CHECK(grid.GetCellNode(99)->Position() == Vec2{170, -49 * 120 - 50});
}

TEST_CASE_FIXTURE(ListPage, "rows of several templates each come from their own pool")
{
    auto& list = Show<RecyclingList>(R"(<recyclingList size="100 200"/>)");
    const Layout heading("heading", R"(<node name="Heading" size="0 20"><NumberCell/></node>)");
    const Layout row("row", R"(<node name="Row" size="0 90"><NumberCell/></node>)");
    list.SetSource({.count = 300,
                    .fill = [](Node& cell, int index) { cell.Get<NumberCell>()->shown = index; },
                    .layoutOf = [&](int index) -> const Layout& { return index % 3 ? row : heading; }});
    // A heading and two rows make 200, so item 15 starts at 1000, 10 above the view, and item 17
    // at 1000 + 20 + 90 = 1110, which is 100 below its top.
    list.SetScrollPosition(1010);
    CHECK(Seen(list) == "15 16 17 18");
    CHECK(list.GetCellNode(18)->name == "Heading");
    CHECK(Place(*list.GetCellNode(17)) == "0 100 100 90");
    CHECK(list.GetCellPool<NumberCell>().size() == 4);
}

TEST_CASE_FIXTURE(ListPage, "a cell's fills do not overlap, and one that fails keeps no later one waiting")
{
    auto& list = Show<ScrollRectView>(R"(<use layout="ui/list"><node size="0 90"><SlowCell/></node></use>)");
    // The fill of -1 runs, and 2 waits until 3 replaces it. The first fails at 0.1 seconds and 3
    // runs until 0.2; 4 comes at 0.15, waits for it and is logged next.
    for (const int number : {-1, 2, 3})
        list.SetItems(std::vector{number});
    Wait(0.15);
    list.SetItems(std::vector{4});
    Wait(0.5);
    CHECK(list.GetCellPool<SlowCell>().at(0)->log == "34");

    list.SetItems(std::vector{5});
    list.SetItems(std::vector{6});
    list.GetNode().Destroy(); // with a fill that runs and one that waits
    Wait(0.5);
}

TEST_CASE_FIXTURE(ListPage, "a focus list across follows the finger, a tap on a cell and the wheel")
{
    auto& list = Show<FocusOnScrollView>(R"(<focusOnScrollView size="500 100" horizontal="true" cellLayout="#Cell">
        <template name="Cell"><node anchor="center" size="90 90"><AcrossCell/><BaseButton onClick="OnClickCell"/></node></template>
        </focusOnScrollView>)");
    list.UpdateData(std::vector<FocusOnCellItemData>(9));
    Drag({400, 50}, {-220, 0}, false);
    // The finger rests before it is lifted, so no glide follows: 220 to the left, with cells 100
    // apart, settles on the nearest, 2.
    Wait(0.2);
    Touch::ReleaseAll();
    Wait(0.5);
    CHECK(list.SelectedIndex() == 2);
    CHECK(root.Find("Chosen")->Get<FocusOnCell>()->Index() == 2);

    Touch::Press(0, Point(350, 50));
    Touch::Release(0, Point(350, 50));
    CHECK(list.GetContext().SelectedIndex == 3);
    Touch::TurnWheel(Point(250, 50), 1);
    Wait(0.5);
    CHECK(list.CurrentPosition() == 4);
}

TEST_CASE_FIXTURE(ListPage, "a text on a drum shrinks away from the middle")
{
    auto& cell = Show<SimpleFocusOnCell>(R"(<label><BaseText/><SimpleFocusOnCell text="."/></label>)");
    // The scale loses half of the distance from 0.5: at 1.4 it is 1 - 0.9 / 2 = 0.55. The shift
    // stops at 120 either way.
    for (const auto& [position, scale, y] : {std::tuple{0.5f, 1.0, 0}, {0.f, 0.75, 120}, {1.4f, 0.55, -120}})
    {
        cell.UpdatePosition(position);
        CHECK(cell.GetNode().Scale().x == doctest::Approx(scale));
        CHECK(cell.GetNode().Position().y == y);
    }
}

TEST_CASE_FIXTURE(ListPage, "a ring turns by items, glides, and settles with one in front")
{
    auto& ring = Show<RotationSlider>(R"(<rotationSlider itemListParent="."/>)");
    const auto nodes = ring.CreateListItem(8, Layout("unit", "<rotationSliderUnit/>"));
    int ends = 0;
    // Whole numbers turn by items and floats by degrees. Eight items stand 45 apart, so one back
    // is 360 - 45 = 315; the two calls made during this turn change nothing.
    ring.Rotate(-1, [&] { ++ends; });
    ring.Rotate(3);
    ring.Rotate(10.f);
    Wait(0.18);
    CHECK(ends == 0);
    Wait(0.02);
    CHECK(ends == 1);
    CHECK(ring.SelectedItemIndex() == 7);
    CHECK(ring.Degree() == 315);
    CHECK(ring.GetNode().Children().back() == nodes[7]);

    // 315 + 35 = 350 is nearer to 360 than to 315, so the ring settles forwards, at 0.
    ring.Rotate(35.f);
    ring.AutoAdjustPosition();
    Wait(0.1);
    CHECK(ring.Degree() > 350);
    Wait(0.2);
    CHECK(ring.Degree() == 0);

    // However fast the swipe, the ring may have turned by 20 degrees at most after 0.01 seconds.
    ring.Swip(0, 1000);
    Wait(0.01);
    CHECK(ring.Degree() <= 20);
    Wait(2);
    const Node& front = *nodes[static_cast<std::size_t>(ring.SelectedItemIndex())];
    CHECK(std::abs(front.LocalPosition().x) < 0.01f);
    CHECK(front.Scale().x == doctest::Approx(1));
}
