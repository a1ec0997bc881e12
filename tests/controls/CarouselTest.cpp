/*
 * Checks the controls that move between pages, cells or tabs: carousels with their arrows and
 * dots, a picker and three kinds of tab bar. Each test builds a control from layout text, moves it
 * by touch or by calls, waits for the animation and compares positions or short strings. Callbacks
 * append one digit per index to a string, so a missing, repeated or misplaced call shows up as a
 * different text. Several tests act again while a move is still running, as that is where
 * selection and animation could drift apart.
 */
#include "controls/button/BaseButton.h"
#include "controls/carousel/AppSnapController.h"
#include "controls/carousel/ArrowButtonControllers.h"
#include "controls/carousel/BannerSelectScroller.h"
#include "controls/carousel/IndexPoint.h"
#include "controls/tab/TabControllerWithSelectionAnimation.h"
#include "controls/tab/TabType2Controller.h"
#include "engine/base/ComponentClass.h"
#include "tests/controls/ListPage.h"

namespace
{

struct CarouselPage : ListPage
{
    // The carousel covers 400 by 200 from 100 0, so drags that start at 300 100 begin in its
    // middle. Initialize already reports the first page, which is why the expected texts begin
    // with "0".
    AppSnapController& Open(int pages, const std::string& attributes = "")
    {
        auto& carousel = Show<AppSnapController>(fmt::format(
            R"(<use layout="ui/carousel" at="100 0" size="400 200" sound="se_own" {}><node><NumberCell/></node></use>)",
            attributes));
        carousel.Initialize(Numbers(pages), 0, [this](int index) { told += std::to_string(index); });
        return carousel;
    }
    std::string Arrows() const
    {
        return std::string(root.Find("Prev")->IsActive() ? "<" : "") + (root.Find("Next")->IsActive() ? ">" : "");
    }
    std::string Dots() const
    {
        std::string dots;
        // Dots that are hidden are left out, so the text is as long as the number of pages on
        // show, and empty for a single page.
        for (const Node* dot : root.Find("Dots")->Children())
            if (dot->IsActiveInTree())
                dots += dot->Find("On")->IsActive() ? "O" : ".";
        return dots;
    }

    std::string told;
};

class IdCell final : public AppSnapCellView
{
public:
    std::string id;
    Task<> SetData(std::shared_ptr<AppSnapController::Context> data, int dataIndex, CancelToken ct) override
    {
        // Page 0 answers later than the others. If its load were not cancelled when the cell gets
        // another page, the late answer would overwrite the right id.
        co_await Delay(dataIndex == 0 ? 0.5 : 0.1, ct);
        id = data->GetCellId(dataIndex);
    }
};

struct Poster
{
    // What the picker reports on a selection, as opposed to the index in the data.
    int id;
};
class PosterCell final : public ListCell<Poster>
{
    void UpdateContent(const Poster&) override {}
};

} // namespace

// Makes the two classes known by their names, so that the layouts below can use them as tags.
COMPONENT(IdCell)
COMPONENT(PosterCell)

TEST_CASE("a flick turns one page")
{
    struct Case
    {
        const char* name;
        int pages;
        const char* attributes;
        // How far the finger moves sideways; a negative way leads to the next page.
        float way;
        const char* told;
        const char* seen;
        const char* arrows;
        const char* dots;
    };
    // A drag that is too short still reports the page it falls back to, hence "00". Pulling back
    // from the first page without a loop reports nothing, and neither does a single page even in a
    // loop.
    static constexpr Case cases[] = {
        {"onwards", 3, "", -150, "01", "1", "<>", ".O."},
        {"too short: back to where it was", 3, "", -30, "00", "0", ">", "O.."},
        {"backwards from the first", 3, "", 150, "0", "0", ">", "O.."},
        {"backwards from the first, in a loop", 3, "loop='true'", 150, "02", "2", "<>", "..O"},
        {"backwards in a loop of two", 2, "loop='true'", 150, "01", "1", "<>", ".O"},
        {"a single page stays", 1, "loop='true'", -150, "0", "0", "", ""},
        {"no pages", 0, "", -150, "", "", "", ""},
    };
    for (const Case& test : cases)
    {
        INFO(test.name);
        // A new page for each case, so that told and the tree start empty.
        CarouselPage page;
        const auto& carousel = page.Open(test.pages, test.attributes);
        page.Drag({300, 100}, {test.way, 0});
        page.Wait(1);
        CHECK(page.told == test.told);
        CHECK(page.Seen(carousel) == test.seen);
        CHECK(page.Arrows() == test.arrows);
        CHECK(page.Dots() == test.dots);
        // The comparison counts as 1 or 0: one sound when a second index was told, even if it is
        // the same page again, and otherwise none.
        CHECK(NotedEffects::played.size() == (page.told.size() == 2));
    }
}

TEST_CASE_FIXTURE(CarouselPage, "arrows go round, and one that comes while the pages move blocks nothing")
{
    auto& carousel = Open(3);
    // The arrows wrap even without a loop: from page 0 this goes to 2, and the later OnClickNext
    // from 2 to 0.
    carousel.OnClickPrev();
    CHECK(root.Find("Block")->IsActive());
    // This drag falls into the move and is held off by the block; otherwise told would have one
    // more digit.
    Drag({300, 100}, {150, 0});
    Wait(0.3);
    carousel.OnClickNext();
    Wait(0.4);
    CHECK(told == "020");

    Drag({300, 100}, {-150, 0});
    // The drag is still settling, so this click is dropped. It must not leave the block switched
    // on, or no later touch would get through.
    carousel.OnClickNext();
    Wait(1);
    CHECK(told == "0201");
    CHECK(!root.Find("Block")->IsActive());

    Touch::TurnWheel(Point(300, 100), 1);
    Wait(1);
    CHECK(Seen(carousel) == "2");
}

TEST_CASE_FIXTURE(CarouselPage,
                  "a carousel that moves by itself goes round for ever, and may get other pages meanwhile")
{
    auto& carousel = Open(3, "loop='true' auto='true' pause='1'");
    Wait(4.6); // moves begin at 1, 2.6 and 4.2 seconds
    CHECK(told == "0120");
    // The third move went on from page 2 to 0, and the position was set back to 0 instead of
    // growing with each round.
    CHECK(carousel.GetScroller().GetScrollPosition() == 0);

    // This makes 5.95 seconds. The next move began at 5.8, as they come 1.6 apart, so the new
    // pages arrive in the middle of it.
    Wait(1.35);
    REQUIRE(carousel.GetScroller().IsTweening());
    carousel.Initialize(std::vector{7, 8}, 1);
    // Shorter than the pause of 1 second, so no new move can hide a wrong page.
    Wait(0.5);
    CHECK(Seen(carousel) == "8");
    CHECK(Dots() == ".O");
    CHECK(!root.Find("Block")->IsActive());
}

TEST_CASE_FIXTURE(ListPage, "a page that is filled from a context never shows a late answer for another page")
{
    auto& carousel = Show<AppSnapController>(R"(<use layout="ui/carousel"><node><IdCell/></node></use>)");
    const auto context = std::make_shared<AppSnapController::Context>();
    context->cellIdList = {"a", "b", "c"};
    // The start page is not page 0, so a cell that was first filled for page 0 would have its slow
    // answer still to come.
    context->initIndex = 2;
    carousel.Initialize(context);
    // Longer than the slowest answer of 0.5 seconds; checking earlier would miss it.
    Wait(1);
    CHECK(root.Find("Cell 2")->Get<IdCell>()->id == "c");
}

TEST_CASE_FIXTURE(CarouselPage, "arrows that stand apart show only where there is a page to go to")
{
    // This one finds its carousel by name and follows it; the other one below knows no carousel
    // and has to be told the number of pages and the index.
    auto& follower = Show<AppSnapArrowButtonController>(R"(<node>
        <AppSnapArrowButtonController snapController="Pages" buttonRoot="Both" prevButton="Left" nextButton="Right"/>
        <use layout="ui/carousel" name="Pages" size="400 200"><node><NumberCell/></node></use>
        <node name="Both"><node name="Left"/><node name="Right"/></node></node>)");
    auto& told = Show<LRArrowMovementButtonController>(R"(<node>
        <LRArrowMovementButtonController root="Both" left="Left" right="Right"/>
        <node name="Both"><node name="Left"/><node name="Right"/></node></node>)");
    auto& carousel = *follower.GetNode().GetInChildren<AppSnapController>();
    for (const auto& [pages, index, arrows] : {std::tuple{3, 0, ">"}, {3, 1, "<>"}, {3, 2, "<"}, {1, 0, ""}})
    {
        carousel.Initialize(Numbers(pages), 0);
        follower.Initialize();
        // Jumps after the follower was set up, so its arrows must react to the change and not just
        // to the state at the start.
        carousel.JumpToDataIndex(index);
        told.SetNumberOfPages(pages);
        told.UpdateIndex(index);
        // Asks for activity in the tree, because the arrows also count as hidden when their root
        // "Both" is.
        for (const Node* node : {&follower.GetNode(), &told.GetNode()})
            CHECK(std::string(node->Find("Both/Left")->IsActiveInTree() ? "<" : "") +
                      (node->Find("Both/Right")->IsActiveInTree() ? ">" : "") ==
                  arrows);
    }
}

TEST_CASE_FIXTURE(ListPage, "a picker selects the cell that comes to rest in its middle")
{
    auto& picker = Show<BannerSelectScroller>(R"(<use layout="ui/list" size="300 700" spacing="0">
        <ScrollerSnapController/><BannerSelectScroller jumpTweenTime="0.2"/><node size="0 100"><PosterCell/></node></use>)");
    auto& list = *picker.Get<ScrollRectView>();
    std::vector<int> ids;
    picker.OnChangeSelectedIdEvent.Add([&](int id) { ids.push_back(id); });
    picker.SetData(std::vector<Poster>{{10}, {11}, {12}, {13}});
    // (700 - 100) / 2: with this padding the first and the last cell can rest in the middle too.
    CHECK(list.PaddingTop() == 300);

    Drag({100, 500}, {0, -190}, false);
    Wait(0.5);
    // The finger has rested for half a second, so the list has no speed left and snaps from 190 to
    // the nearest cell, at 200, which is id 12.
    Touch::ReleaseAll();
    Wait(0.5);
    CHECK(list.GetScrollPosition() == doctest::Approx(200).epsilon(0.001));
    list.GetCellNode(3)->Get<PosterCell>()->OnClickCell();
    // Comes while the jump to cell 3 is under way and is ignored, so 11 is missing from the ids.
    // The first cell is missing too, since SetData reports no selection.
    list.GetCellNode(1)->Get<PosterCell>()->OnClickCell();
    Wait(0.5);
    CHECK(ids == std::vector{12, 13});
}

TEST_CASE_FIXTURE(ListPage, "the pill of a tab bar lies under the selected tab, and only a change is told")
{
    auto& tabs = Show<TabControllerWithSelectionAnimation>(
        R"(<use layout="ui/tab_bar" size="306 52" names="a|b|c" active="false"/>)");
    std::string told;
    // Set up while inactive, so the pill has to find its place once the bar is shown.
    tabs.Initialize(1, [&](int index) { told += std::to_string(index); });
    tabs.GetNode().SetActive(true);
    Wait(0.01);
    const Node& pill = *root.Find("Pill");
    // The bar keeps a margin of 3, which leaves 300 for three tabs of 100; tab 1 thus starts at
    // 103.
    CHECK(Place(pill) == "103 3 100 46");

    // Already selected, so nothing is told.
    Tap(tabs.GetTab(1)->GetNode());
    Tap(tabs.GetTab(2)->GetNode());
    Wait(0.1);
    // The pill shrinks on its way; the next tap comes in the middle of that and must still end at
    // full width.
    CHECK(pill.Width() < 50);
    Tap(tabs.GetTab(0)->GetNode());
    Wait(0.3);
    CHECK(Place(pill) == "3 3 100 46");
    // Moves the pill at once and without the callback; SelectTab(2) then finds no change, so only
    // the 1 after it is told.
    tabs.SetTabStatus(2);
    CHECK(Place(pill) == "203 3 100 46");
    tabs.SelectTab(2);
    tabs.SelectTab(1);
    CHECK(told == "201");

    // Two tabs now share the 300, and the third is gone rather than hidden: GetTab(2) gives null.
    tabs.Initialize(1, {}, {"x", "y"});
    CHECK(Place(pill) == "153 3 150 46");
    CHECK(tabs.GetTab(1)->GetButton().GetText() == "y");
    CHECK(tabs.GetTabBadge(1) != nullptr);
    CHECK(tabs.GetTab(2) == nullptr);
}

TEST_CASE_FIXTURE(ListPage, "tabs take the templates of their places, and numbers for names")
{
    auto& row =
        Show<TabController>(R"(<tabController tabButtonUnitLeft="#L" tabButtonUnitMiddle="#M" tabButtonUnitRight="#R">
        <template name="L"><tabButtonUnit name="Left" button="."><BaseTextButton/></tabButtonUnit></template>
        <template name="M"><tabButtonUnit name="Middle" button="."><BaseTextButton/></tabButtonUnit></template>
        <template name="R"><tabButtonUnit name="Right" button="."><BaseTextButton/></tabButtonUnit></template>
        </tabController>)");
    // The first tab takes the left template, the last the right one and those between the middle
    // one; a single tab counts as the first. The second round also shows that the old tabs are
    // removed.
    for (const auto& [count, expected] : {std::pair{3, "Left0=1 Middle1=2 Right2=3 "}, {1, "Left0=1 "}})
    {
        row.Initialize({.tabCount = count});
        Wait(0.01);
        std::string tabs;
        for (const Node* tab : row.GetNode().Children())
            tabs += fmt::format("{}={} ", tab->name, tab->Get<BaseTextButton>()->GetText());
        CHECK(tabs == expected);
        CHECK(row.GetIndexOfTabOn() == 0);
    }
    // Only one tab is left, so 5 is out of range: no tab stays on, and the index is -1.
    row.SetSelected(5);
    CHECK(row.GetIndexOfTabOn() == -1);
}

TEST_CASE_FIXTURE(ListPage, "a tab that stands in the layout lifts its label while it is on")
{
    const std::string tab = R"(<tabType2ButtonUnit button="." rtButtonText="Text" textTopPosOn="6"><BaseTextButton/>
        <node name="Text"/></tabType2ButtonUnit>)";
    auto& row = Show<TabType2Controller>("<tabType2Controller>" + tab + tab + "</tabType2Controller>");
    int taps = 0;
    // No tab count is given; the row takes the two units that already stand in it.
    row.Initialize({.onClickTab = [&](int) { ++taps; }});
    const Node& second = *row.GetNode().Children()[1];
    CHECK(second.Find("Text")->Position().y == 0);
    second.Get<TabType2ButtonUnit>()->OnClick();
    // The tab is on by now, so this click is not told and the label stays where it is.
    second.Get<TabType2ButtonUnit>()->OnClick();
    CHECK(second.Find("Text")->Position().y == 6);
    CHECK(taps == 1);
}
