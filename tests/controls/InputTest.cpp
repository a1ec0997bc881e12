/*
 * Checks the controls that take taps, long presses and drags, on pages built by ListPage. Touch
 * moves the finger and Wait the time, so the results rest on where a press starts, how long it
 * lasts and where it ends. Callbacks count or write down what they are told.
 */
#include "controls/button/BaseButton.h"
#include "controls/input/PointerUpDetector.h"
#include "controls/input/SelectUnitComponent.h"
#include "controls/input/SelectionInputNumberUnit.h"
#include "controls/input/SwitchButton.h"
#include "controls/input/SyncTextSlider.h"
#include "controls/input/TapScreenController.h"
#include "controls/list/GridView.h"
#include "controls/text/BaseText.h"
#include "tests/controls/ListPage.h"

TEST_CASE_FIXTURE(ListPage, "an option stays ticked while its cell shows others")
{
    auto& grid = Show<GridView>(R"(<use layout="ui/grid"><use layout="ui/option"/></use>)");
    std::vector<int> ticked;
    std::vector<SelectUnitData> options;
    for (const int id : Numbers(100))
        options.push_back({.id = id, .callBack = [&](const SelectUnitData& it) { ticked.push_back(it.id); }});
    grid.SetItems(options);
    const auto isTicked = [&](int index) { return grid.GetCellNode(index)->Find("Check")->Get<BaseButton>()->IsOn(); };

    Tap(*grid.GetCellNode(1)->Find("Check"));
    CHECK(ticked == std::vector{1});
    CHECK(NotedEffects::played == std::vector<std::string>{"se_main"});
    // The cells now serve other options. The tick belongs to option 1 and not to its cell, so 92
    // to 99 show none, and it is back after the jump to 0.
    grid.JumpTo(99);
    const auto cell = grid.GetItem<SelectUnitData>(1).thisComponent;
    CHECK((!cell || !cell->GetNode().IsActive())); // none that shows another option
    for (int index = 92; index < 100; ++index)
        CHECK(!isTicked(index));
    grid.JumpTo(0);
    CHECK(isTicked(1));

    grid.GetItem<SelectUnitData>(1).thisComponent->SetEnable(false);
    Wait(0.3);
    Tap(*grid.GetCellNode(1));
    CHECK(isTicked(1));
}

TEST_CASE_FIXTURE(ListPage, "a long press counts faster and faster, up to the bound")
{
    auto& unit = Show<SelectionInputNumberUnit>(R"(<use layout="ui/quantity"/>)");
    const Node& plus = *root.Find("Plus");
    unit.SetNumber(1, 30);
    Touch::Press(0, plus.WorldPosition());
    // A press waits before it counts: still 1 after 0.35 seconds, 3 after 0.65, then 27 more steps
    // within 2 seconds. Each step sounds once, 30 - 1 = 29, and the bound adds no sound.
    Wait(0.35);
    CHECK(unit.GetNumber() == 1);
    Wait(0.3);
    CHECK(unit.GetNumber() == 3);
    Wait(2);
    CHECK(root.Find("Number")->Get<BaseText>()->GetText() == "30");
    CHECK(std::ranges::count(NotedEffects::played, "se_countup") == 29);
    Touch::ReleaseAll();
    Wait(0.3);
    CHECK(plus.Scale().x == 1); // though it was disabled under the finger

    int refusals = 0;
    unit.SetClickAtDisableAction([&] { ++refusals; });
    Tap(plus);
    // Being at the bound is no refusal; the tap on Most below, with the whole unit disabled, is
    // one.
    CHECK(refusals == 0);
    Tap(*root.Find("Least"));
    CHECK(unit.GetNumber() == 1);
    unit.SetEnable(false);
    Tap(*root.Find("Most"));
    CHECK(refusals == 1);

    // A number above its bound disables all four buttons. SetCurrentNumber may pass the bound, and
    // OnClick does not pull the number back.
    unit.SetNumber(5, 3);
    for (const char* name : {"Least", "Minus", "Plus", "Most"})
        CHECK(!root.Find(name)->Get<BaseButton>()->IsEnable());
    unit.SetCurrentNumber(99);
    unit.OnClick();
    CHECK(unit.GetNumber() == 99);
}

TEST_CASE_FIXTURE(ListPage, "a switch goes round its ids")
{
    auto& button = Show<SwitchButton>(R"(<switchButton button="."><BaseTextButton/></switchButton>)");
    std::string told;
    button.callBackSelect = [&](int id) { told += std::to_string(id); };
    button.Init({3, 7, 9});
    for (int i = 0; i < 4; ++i)
        button.OnClick();
    // The four clicks gave 7, 9, 3 and 7. 5 is none of the ids, and the click after it gives 3,
    // the first one, instead of 9.
    button.SelectId(5);
    button.OnClick();
    CHECK(told == "79373");
}

TEST_CASE_FIXTURE(ListPage, "a slider says its percent, and its release is heard anywhere")
{
    auto& slider = Show<SyncTextSlider>(R"(<use layout="ui/percent_slider" size="320 64"><PointerUpDetector/></use>)");
    BaseText& text = *root.Find("Percent")->Get<BaseText>();
    // These are 12.5 and 37.5 percent: halves go to the even number.
    for (const auto& [value, percent] : {std::pair{0.125f, "12%"}, {0.375f, "38%"}})
    {
        slider.SetValue(value);
        CHECK(text.GetText() == percent);
    }
    int releases = 0;
    slider.Get<PointerUpDetector>()->onPointerUp.Add([&] { ++releases; });
    // Ends at (120, 330), far below the slider, and still counts as its release. The next drag
    // starts below and ends at the slider's height, and does not count.
    Drag({30, 30}, {90, 300});
    Wait(0.01);
    CHECK(text.GetText() == "50%");
    Drag({30, 300}, {0, -270});
    Wait(0.01);
    CHECK(releases == 1);
}

TEST_CASE_FIXTURE(ListPage, "a screen takes its tap only after its fade, each time that it is shown")
{
    auto& screen = Show<TapScreenController>(
        R"(<image><FadeImage duration="0.5"/><TapScreenController tapScreenRoot="Tap"/><node name="Tap"/></image>)");
    for (int time = 0; time < 2; ++time)
    {
        // 0.4 seconds lie within the fade of 0.5, and 0.6 behind it. Turning the node off and on
        // starts the fade again for the second round.
        Wait(0.4);
        CHECK(!screen.IsInteractable());
        Wait(0.2);
        CHECK(screen.IsInteractable());
        screen.GetNode().SetActive(false);
        screen.GetNode().SetActive(true);
    }
}
