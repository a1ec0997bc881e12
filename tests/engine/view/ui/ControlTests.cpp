/*
 * Drives scroll areas, toggles, sliders and text inputs as a user would, with touches and typed
 * text on a small page. Each case builds its controls from layout text, sends input, lets frames
 * pass where something moves by itself, and then reads the controls or the places of their nodes.
 * Touches and the focused input are shared by the whole program, so a case must not leave them
 * behind. Doctest runs a case anew for each subcase, so these do not affect each other.
 */
#include "tests/engine/view/ui/Page.h"

#include "engine/base/Layout.h"
#include "engine/base/Utf8.h"
#include "engine/view/ui/Label.h"
#include "engine/view/ui/ScrollArea.h"
#include "engine/view/ui/Slider.h"
#include "engine/view/ui/TextInput.h"
#include "engine/view/ui/Toggle.h"

#include <SDL2/SDL.h>

namespace
{

struct ControlPage : Page
{
    // Some cases end with a finger still down; it would otherwise carry over into the next one.
    // This runs before the base class takes down its page.
    ~ControlPage() { Touch::ReleaseAll(); }

    static void Tap(Vec2 point)
    {
        Touch::Press(0, point);
        Touch::Release(0, point);
    }
    static void Step(int frames = 1)
    {
        for (int i = 0; i < frames; ++i)
            Engine::Step(1 / 60.0f);
    }
    Node& Build(std::string_view text)
    {
        std::vector<std::string> errors;
        Node& node = Layout("test", text).Build(errors);
        // Reported without stopping, so that all mistakes in a layout are seen at once.
        for (const std::string& error : errors)
            FAIL_CHECK(error);
        node.SetParent(root);
        // A frame has to pass before the tests look at places or touch the controls.
        Step();
        return node;
    }
};

} // namespace

TEST_CASE_FIXTURE(ControlPage, "a scroll area")
{
    Node& node = Build(R"(
        <scrollArea size="200 100" bar="thumb">
            <node name="content" size="200 300"/>
            <node anchor="fill-right" size="6 0"><node name="thumb" anchor="fill"/></node>
        </scrollArea>)");
    Node& content = *node.Find("content");
    auto& area = *node.Get<ScrollArea>();
    // The thumb takes the share of the bar that can be seen of the content: 100 of 300, so 33 of
    // 100.
    CHECK(Place(*node.Find("thumb")) == "194 0 6 33");

    SUBCASE("moves its content with the finger and runs on")
    {
        Touch::Press(0, Point(100, 80));
        Touch::Move(0, Point(100, 69)); // from here on it is a drag
        Touch::Move(0, Point(100, 49));
        // Only the 20 units after the drag began count, not the 11 that it took to begin.
        CHECK(Place(content) == "0 -20 200 300");
        Step();
        // The finger covers 20 units in one frame, 1200 a second, and the content keeps moving
        // after the release. It stood at 40 by then, so more than 60 shows that it ran on; 200 is
        // the end, 300 - 100.
        Touch::Move(0, Point(100, 29));
        Step();
        Touch::Release(0, Point(100, 29));
        Step(60);
        CHECK(area.GetOffset().y > 60);
        CHECK(area.GetOffset().y <= 200);
        const float end = area.GetOffset().y;
        Step(300);
        CHECK(area.GetVelocity().y == 0);
        CHECK(area.GetOffset().y >= end);
    }
    SUBCASE("gives a little at its ends and comes back")
    {
        Touch::Press(0, Point(100, 10));
        Touch::Move(0, Point(100, 20));
        Touch::Move(0, Point(100, 90));
        // The last move alone is 70 long, yet the content yields by less than 40, since it resists
        // beyond its end.
        CHECK(area.GetOffset().y < -20);
        CHECK(area.GetOffset().y > -40);
        Step(30);
        Touch::Release(0, Point(100, 90));
        Step(120);
        CHECK(area.GetOffset().y == doctest::Approx(0));
    }
    SUBCASE("goes to a place")
    {
        // A position is a share of the way, so 1 is an offset of 200 here, and the thumb goes down
        // by the 67 that the bar has left.
        area.SetPosition({0, 1});
        CHECK(Place(content) == "0 -200 200 300");
        CHECK(Place(*node.Find("thumb")) == "194 67 6 33");
        CHECK(area.GetPosition().y == doctest::Approx(1));
    }
    SUBCASE("comes back when its content shrinks")
    {
        area.SetPosition({0, 1});
        // Only 50 units are left to scroll, so the offset of 200 is too far and has to settle at
        // the new end.
        content.SetSizeDelta({200, 150});
        Step(120);
        CHECK(area.GetPosition().y == doctest::Approx(1));
    }
    SUBCASE("stands still when it is switched off")
    {
        area.SetEnabled(false);
        Touch::Press(0, Point(100, 80));
        Touch::Move(0, Point(100, 10));
        CHECK(area.GetOffset().y == 0);
    }
}

TEST_CASE_FIXTURE(ControlPage, "toggles")
{
    Node& node = Build(R"(
        <node><ToggleGroup/>
            <toggle name="a" size="100 100" on="true" mark="tickA"><node name="tickA"/></toggle>
            <toggle name="b" size="100 100" at="100 0" mark="tickB"><node name="tickB"/></toggle>
        </node>)");
    // Asks the nodes anew at each call, as a toggle shows its state by switching its mark on and
    // off.
    const auto ticks = [&] { return std::pair(node.Find("tickA")->IsActive(), node.Find("tickB")->IsActive()); };
    CHECK(ticks() == std::pair(true, false));
    Tap(Point(150, 50));
    CHECK(ticks() == std::pair(false, true));
    Tap(Point(150, 50)); // one stays on
    CHECK(ticks() == std::pair(false, true));
}

TEST_CASE_FIXTURE(ControlPage, "a slider follows the finger beyond its ends and tells of the release")
{
    Node& node = Build(R"(
        <slider size="200 20" at="100 100" fill="fill">
            <node name="fill" anchor="fill"/></slider>)");
    auto& slider = *node.Get<Slider>();
    std::string told;
    slider.onChange.Add([&](float value) { told += fmt::format("{} ", value); });
    slider.onRelease.Add([&](float value) { told += fmt::format("end {}", value); });
    // The slider starts at 100 and is 200 wide, so 150 gives 0.25 and 200 gives 0.5, while 900 is
    // held at 1. The release reports the last value without another change.
    Touch::Press(0, Point(150, 110));
    Touch::Move(0, Point(200, 110));
    Touch::Move(0, Point(900, 400));
    Touch::Release(0, Point(900, 400));
    CHECK(told == "0.25 0.5 1 end 1");
    CHECK(Place(*node.Find("fill")) == "100 100 200 20");
}

TEST_CASE_FIXTURE(ControlPage, "writing")
{
    Node& node = Build(R"(
        <textInput size="200 40" label="text" hint="hint" limit="6">
            <label name="text" anchor="fill" margin="10 0 10 0"/>
            <label name="hint" anchor="fill" text="名前"/>
        </textInput>)");
    auto& input = *node.Get<TextInput>();
    const auto& label = *node.Find("text")->Get<Label>();
    std::string ended;
    // Declared after the string that its handler writes to, so it is destroyed before it.
    const Subscription ending = input.onEndEdit.Subscribe([&](const std::string& text) { ended += "[" + text + "]"; });

    CHECK(node.Find("hint")->IsActive());
    Tap(Point(100, 20));
    REQUIRE(TextInput::Focused() == &input);
    input.Type("<b>夕");
    CHECK_FALSE(node.Find("hint")->IsActive());
    CHECK(label.GetText() == "<b>夕");
    // Typed tags are plain characters here, or only 夕 would be counted.
    CHECK(label.GetLayout().Length() == 4);

    SUBCASE("counts characters, not bytes")
    {
        // Four of the 6 characters are taken, so two more fit. In bytes the text would already be
        // full, as 夕 alone has 3.
        input.Type("暮れ便り");
        CHECK(input.GetText() == "<b>夕暮れ");
    }
    SUBCASE("in the middle, with letters still being chosen")
    {
        input.Press(TextInput::Key::Left);
        // Letters being composed are shown at the caret but are not part of the text until they
        // are typed; 友 then takes their place.
        input.Compose("ゆう");
        CHECK(label.GetText() == "<b>ゆう夕");
        CHECK(input.GetText() == "<b>夕");
        input.Type("友");
        CHECK(input.GetText() == "<b>友夕");
        input.Press(TextInput::Key::Backspace);
        input.Press(TextInput::Key::Delete);
        CHECK(input.GetText() == "<b>");
    }
    SUBCASE("a long composition that is left unfinished")
    {
        // The 16 letters are 48 bytes, more than the 32 of SDL's plain editing event. The longer
        // event carries a heap string that its receiver has to free with SDL_free, hence
        // SDL_strdup.
        SDL_Event event{
            .editExt = {.type = SDL_TEXTEDITING_EXT, .text = SDL_strdup("ゆうぐれのまちからとどいたてがみ")}};
        input.SetText("");
        input.SetLimit(14);
        TextInput::Read(event);
        // Ending takes over the unfinished letters, and the limit cuts them to 14.
        input.EndEdit();
        CHECK(input.GetText() == "ゆうぐれのまちからとどいたて");
    }
    SUBCASE("over a selection")
    {
        input.Press(TextInput::Key::Start);
        // With true the caret moves on and the selection grows with it; what is typed next
        // replaces it.
        input.Press(TextInput::Key::Right, true);
        input.Press(TextInput::Key::Right, true);
        CHECK(input.Selected() == "<b");
        input.Type("x");
        CHECK(input.GetText() == "x>夕");
    }
    SUBCASE("through a filter that takes no emoji")
    {
        input.SetFilter([](const std::string&, int, char32_t character)
                        { return Utf8::IsBeyondTwoBytes(character) ? U'\0' : character; });
        // The filter drops a character by returning zero. A dropped one takes no room, or the
        // limit of 6 would leave none for b.
        input.Type("a😀b");
        CHECK(input.GetText() == "<b>夕ab");
    }
    SUBCASE("ends with Enter")
    {
        // A typed line break is neither kept nor taken for the key.
        input.Type("\n");
        CHECK(ended == "");
        input.Press(TextInput::Key::Enter);
        CHECK(ended == "[<b>夕]");
    }
    SUBCASE("ends with a touch elsewhere, once")
    {
        Tap(Point(600, 600));
        Tap(Point(600, 600));
        CHECK(ended == "[<b>夕]");
        CHECK(TextInput::Focused() == nullptr);
    }
    SUBCASE("ends with its page")
    {
        // The focus must go with the node, or the next tap would reach a destroyed input. The
        // references to input and label are dead from here on.
        node.DestroyNow();
        CHECK(TextInput::Focused() == nullptr);
        Tap(Point(600, 600));
    }
}

TEST_CASE_FIXTURE(ControlPage, "a long line moves so that its end can be seen, and a password shows dots")
{
    Node& node = Build(R"(
        <textInput size="100 40" label="text" password="true">
            <label name="text" anchor="fill"/></textInput>)");
    auto& input = *node.Get<TextInput>();
    input.Focus();
    input.Type("secret");
    const Node& label = *node.Find("text");
    CHECK(label.Get<Label>()->GetText() == "●●●●●●");
    // The label itself is moved left, keeping its size, and goes back once the writing ends.
    CHECK(Place(label) == "-46 0 100 40");
    input.Compose("ね");
    CHECK(label.Get<Label>()->GetText() == "●●●●●●●");
    input.Compose("");
    input.EndEdit();
    CHECK(Place(label) == "0 0 100 40");
}
