/*
 * Plays finger gestures on buttons, radio groups and a flickable image built from layout text, and
 * compares what came of them. Sounds and events are noted in one shared list, so the expected
 * strings also fix whether a sound comes before or after its event. Play presses one fixed point
 * where ShowButton puts its button, while Tap finds the middle of whatever control it is given.
 */
#include "controls/button/BaseRadioGroup.h"
#include "controls/image/BaseFlickableImage.h"
#include "engine/base/Layout.h"
#include "engine/view/ui/CanvasGroup.h"
#include "engine/view/ui/Image.h"
#include "tests/controls/Sounds.h"

namespace
{

// A reference, so clearing heard also drops the sounds noted so far.
std::vector<std::string>& heard = NotedEffects::played; // sounds and events, in their order

struct ButtonPage : SoundingPage
{
    Node& Show(const std::string& layout) { return Layout("test", layout).Instantiate(root); }

    BaseButton& ShowButton(const std::string& attributes)
    {
        // The button spans 200 by 68 from 100 100, so its middle is 200 134, the point Play
        // presses. The ScrollArea is there for a moving finger to drag, and the CanvasGroup for
        // the test that reads the alpha.
        Node& page = Show(fmt::format(R"(<node anchor="fill"><ScrollArea/><node anchor="fill">
            <image name="Button" at="100 100" size="200 68"><CanvasGroup/><BaseButton {}/></image></node></node>)",
                                      attributes));
        auto& button = *page.GetInChildren<BaseButton>();
        Tell(button.onClick, "click");
        Tell(button.onClickAtDisabled, "disabled");
        Tell(button.onLongTap, "long");
        Tell(button.onLongTapRelease, "released");
        // IsOn() already gives the new state here, and the event comes before the sound and the
        // click.
        button.onClickToggle.Add([](BaseButton* it) { heard.push_back(it->IsOn() ? "on" : "off"); });
        return button;
    }
    static void Tell(Event<>& event, std::string name)
    {
        // The name is captured by copy, since the handler is called long after Tell has returned.
        event.Add([name] { heard.push_back(name); });
    }

    /// "down", "up", "away" and "back" move a finger, "finger" puts down another one beside the button, and numbers are
    /// waits in seconds.
    static std::string Play(std::string_view gestures)
    {
        heard.clear();
        const Vec2 on = Point(200, 134);
        std::istringstream words{std::string(gestures)};
        for (std::string word; words >> word;)
        {
            // "up" lifts the finger where it is now, so after "away" the release is outside the
            // button too, whose edge is 34 from its middle.
            if (word == "down")
                Touch::Press(0, on);
            else if (word == "up")
                Touch::Release(0, Touch::Position());
            else if (word == "away")
                Touch::Move(0, Point(200, 109) + Vec2{0, 90});
            else if (word == "finger")
                Touch::Press(1, Point(900, 600));
            else
                Wait(std::stod(word));
        }
        // Lifts fingers that the gestures left down, such as the one of "finger", and the wait
        // lets late events arrive before the list is read.
        Touch::ReleaseAll();
        Wait(0.5);
        return fmt::format("{}", fmt::join(heard, " "));
    }

    static void Tap(const Component& control)
    {
        const Vec2 middle = control.GetNode().ToWorld(control.GetNode().Area().Centre());
        Touch::Press(0, middle);
        Touch::Release(0, middle);
        // Long enough for the next tap to count: the cases below lose a second tap after 0.1
        // seconds but keep it after 0.2.
        Wait(0.3);
    }
};

} // namespace

TEST_CASE_FIXTURE(ButtonPage, "a button tells clicks, long taps and taps in vain apart")
{
    struct Case
    {
        std::string button;
        std::string gestures;
        std::string expected;
    };
    // A press of 0.1 seconds is a click and one of 0.3 a long tap, which gives no click on
    // release. A disabled button knows no long taps: holding it counts as one more tap in vain.
    // Silencing the sound does not silence the event.
    const Case cases[] = {
        {"", "down 0.1 up", "se_main click"},
        {"", "down 0.05 up 0.1 down 0.05 up", "se_main click"}, // the second came too soon
        {"", "down 0.05 up 0.2 down 0.05 up", "se_main click se_main click"},
        {"", "down 0.3 up", "se_main long released"},
        {"", "finger down 0.05 up", ""},
        {"", "down 0.05 away up", ""}, // it became a drag of the page
        {R"(customSE="se_own")", "down 0.05 up", "se_own click"},
        {R"(buttonSe="CUSTOM")", "down 0.05 up", "click"},
        {R"(buttonSe="NONE")", "down 0.05 up 0.3 down 0.3 up", "click long released"},
        {R"(isEnable="false")", "down 0.05 up 0.3 down 0.3 up", "se_main disabled se_main disabled"},
        {R"(isEnable="false" subSounds.buttonSeInvalid="SE_BUTTON_DISABLE")", "down 0.05 up", "se_error disabled"},
        {R"(isOnOffButton="true" subSounds.buttonSeOff="SE_BUTTON_NEGATIVE")", "down 0.05 up 0.3 down 0.05 up",
         "off se_close click on se_main click"},
    };
    for (const Case& test : cases)
    {
        CAPTURE(test.button);
        CAPTURE(test.gestures);
        BaseButton& button = ShowButton(test.button);
        CHECK(Play(test.gestures) == test.expected);
        // The button's grandparent is the whole page; it must be gone at once, or the next case
        // would press the same point with two buttons under it.
        button.GetNode().Parent()->Parent()->DestroyNow();
    }
}

TEST_CASE_FIXTURE(ButtonPage, "a button looks as it is")
{
    BaseButton& button = ShowButton(R"(isTranslucentWhenDisable="true" buttonAnimationParam="IMAGE"
        isOnOffButton="true" isOn="false" colorOnSprite="#FF0000" colorOffSprite="#00FF00" colorDisableSprite="#0000FF")");
    const auto color = [&] { return button.GetImage()->GetColor(); };
    const auto alpha = [&] { return button.Get<CanvasGroup>()->GetAlpha(); };
    CHECK(color() == Color::FromRgb(0x00FF00));

    // A press shows the on color although the button is still off.
    Touch::Press(0, Point(200, 134));
    CHECK(color() == Color::FromRgb(0xFF0000));
    button.SetEnable(false); // by a timer, say
    // The release must not bring back a color from before the press, now that the button is
    // disabled.
    Touch::Release(0, Point(200, 134));
    CHECK(color() == Color::FromRgb(0x0000FF));
    CHECK(alpha() == 0.4f);

    button.SetEnable(true);
    CHECK(alpha() == 1);
    button.SetOnOff(true);
    CHECK(color() == Color::FromRgb(0xFF0000));
}

TEST_CASE_FIXTURE(ButtonPage, "of the buttons in a radio group, one is on")
{
    Node& page = Show(R"(<node anchor="fill"><BaseRadioGroup toggles="A|B|C"/>
        <image name="A" at="0 0" size="90 90"><BaseButton buttonIdentifier="a"/></image>
        <image name="B" at="200 0" size="90 90"><BaseButton buttonIdentifier="b" isOn="false"/></image>
        <image name="C" at="400 0" size="90 90"><BaseButton buttonIdentifier="c" isOn="false"/></image></node>)");
    auto& group = *page.Get<BaseRadioGroup>();
    std::string told;
    group.onRadioChanged.Add([&](BaseButton* button) { told += button->GetButtonIdentifier(); });
    group.onChangeAtDisabled.Add([&] { told += "-"; });
    // Gives the ids told by the change event, "-" for a tap on a disabled group, then "=" and the
    // id of each toggle that is on. Two toggles on at once would therefore show as two "=".
    const auto tap = [&](const char* name)
    {
        told.clear();
        Tap(*group.FindButtonById(name));
        for (const auto& toggle : group.GetToggles())
            if (toggle->IsOn())
                told += "=" + toggle->GetButtonIdentifier();
        return told;
    };

    CHECK(group.GetActiveButton() == group.FindButtonById("a"));
    CHECK(tap("b") == "b=b");
    // A second tap neither turns the button off nor tells anything, until
    // allowSameTabClickCallback asks for it.
    CHECK(tap("b") == "=b");
    group.allowSameTabClickCallback = true;
    CHECK(tap("b") == "b=b");
    group.isEnable = false;
    CHECK(tap("c") == "-=b");
    // Code may change the tab while the group is disabled; only taps are turned away.
    group.ChangeSelectTab(group.GetButtonIndex("a"));
    group.isEnable = true;
    group.SetEnableByIndex(2, false);
    // A single disabled button stays silent, without the "-" that a disabled group gives.
    CHECK(tap("c") == "=a");

    // The group keeps the place of the destroyed button, so index 2 is still in range; both calls
    // must pass over it and leave "a" selected.
    group.FindButtonById("c")->GetNode().DestroyNow(); // a list that was made anew, say
    group.SetEnableByIndex(2, true);
    group.ChangeSelectTab(2);
    CHECK(group.GetActiveButton() == group.FindButtonById("a"));
}

TEST_CASE_FIXTURE(ButtonPage, "a page may choose a tab before the tabs are shown")
{
    Node& page = Layout("test", R"(<node anchor="fill"><BaseRadioGroup toggles="A|B"/>
        <image name="A"><BaseButton/></image><image name="B"><BaseButton isOn="false"/></image></node>)")
                     .Build(heard);
    auto& group = *page.Get<BaseRadioGroup>();
    group.ChangeSelectTab(1);
    page.SetParent(root);
    // Gives the buttons time to start up, when the layout's own values, with A on, could overwrite
    // the early choice.
    Wait(0.1);
    CHECK(group.GetActiveButton() == group.GetToggles()[1]);
    CHECK(!group.GetToggles()[0]->IsOn());
}

TEST_CASE_FIXTURE(ButtonPage, "a flick has a direction, and a tap goes through")
{
    Node& page = Show(R"(<node anchor="fill">
        <image name="Below" at="500 300" size="200 100"><BaseButton/></image>
        <image name="Above" anchor="fill"><BaseFlickableImage throughClick="true"/></image></node>)");
    auto& image = *page.GetInChildren<BaseFlickableImage>();
    Tell(image.onFlickUp, "up");
    Tell(image.onFlickDown, "down");
    Tell(image.onFlickLeft, "left");
    Tell(image.onFlickRight, "right");
    Tell(page.GetInChildren<BaseButton>()->onClick, "click");
    const auto flick = [&](float x, float y)
    {
        heard.clear();
        // The middle of the button that lies below the image.
        const Vec2 start = Point(600, 350);
        Touch::Press(0, start);
        Touch::Release(0, start + Vec2{x, y});
        Wait(0.3);
        return fmt::format("{}", fmt::join(heard, " "));
    };
    // 60 sideways is already a flick but still short enough for a click, so both come; 150 is a
    // flick alone and 40 a click alone. The longer axis decides the direction, and a positive y
    // points up.
    CHECK(flick(60, 20) == "right se_main click");
    CHECK(flick(-150, 20) == "left");
    CHECK(flick(20, 150) == "up");
    CHECK(flick(20, -150) == "down");
    CHECK(flick(40, 0) == "se_main click");
}
