/*
 * Plays the animations of a small page and checks what they move, which events they call and when
 * they change state. Stage builds the page and steps it in frames of 0.1 seconds, so expected
 * values can be worked out from the keys in the layout. Diary collects the event calls in order
 * and also offers fields for tracks to set. The last test builds layouts with faulty tracks
 * instead and looks at the reported errors.
 */
#include "engine/base/Animator.h"
#include "engine/base/ComponentClass.h"
#include "engine/base/Engine.h"
#include "engine/base/Layout.h"

#include <doctest/doctest.h>

namespace
{

/// Writes down what the animations call.
class Diary : public Component
{
public:
    float ink = 0;
    Color color;
    // Left out of FIELDS, which is why a track on Diary.text is among the refused ones below.
    std::string text;
    FIELDS(Component, ink, color)

    void Note(std::string word) { text += word + " "; }
    // Switches off the page from within an event that its own animator is calling.
    void Rest() { GetNode().SetActive(false); }
};
// Lists the methods that events in the layout may call by name.
COMPONENT(Diary, Note, Rest)

constexpr const char* Page = R"xml(
<node name="Page">
  <Diary/>
  <Animator>
    <states>
      <item name="in" next="loop">
        <tracks>
          <item of="Mark" field="offset" keys="0: 100 0; 0.4: 0 0" ease="Linear"/>
          <item of="Mark" field="scale" keys="0: 0; 0.2: 2; 0.4: 1" ease="Linear"/>
          <item field="Diary.ink" keys="0: 0; 0.4: 4" ease="Linear"/>
          <item field="Diary.color" keys="0: #000; 0.4: #FF0"/>
          <item field="active" of="Flag" keys="0: false; 0.2: true; 0.4: false"/>
        </tracks>
        <events>
          <item at="0.4" call="Note(in)"/>
          <item at="0" call="Note(start)"/>
        </events>
      </item>
      <item name="loop" loop="true" length="0.2">
        <tracks>
          <item of="Mark" field="rotation" keys="0: 0; 0.2: 360" ease="Linear"/>
        </tracks>
        <events>
          <item at="0.1" call="Note(tick)"/>
        </events>
      </item>
      <item name="out">
        <events>
          <item at="0.1" call="Note(out);Rest"/>
        </events>
      </item>
      <item name="third"/>
    </states>
    <changes>
      <item in="loop" trigger="hide" to="out"/>
      <item trigger="show" when="count=3" to="third"/>
    </changes>
  </Animator>
  <node name="Mark" at="10 20" size="10 10"/>
  <node name="Flag"/>
</node>)xml";

struct Stage
{
    // Has to be declared before page, whose initialiser fills it; the members after page are in
    // turn looked up in it.
    std::vector<std::string> errors;
    Node& page = Layout("page", Layout::Flatten(
                                    "page", [](const std::string&) { return Page; }, errors))
                     .Instantiate(Tree::Root());
    Node& mark = *page.Find("Mark");
    Animator& animator = *page.Get<Animator>();
    Diary& diary = *page.Get<Diary>();
    // The offset track begins at 100, which is taken off again to get the place where the mark
    // rests.
    const Vec2 place = mark.Position() - Vec2{100, 0}; // the first picture shows at once

    ~Stage() { Engine::ShutDown(); }

    void Run(int frames)
    {
        for (int i = 0; i < frames; ++i)
            Engine::Step(0.1f);
    }
    Vec2 Offset() const { return mark.Position() - place; }
};

} // namespace

TEST_CASE("an animation moves what its tracks name and calls what its events name")
{
    Stage stage;
    CHECK(stage.errors.empty());
    // The state listed first is the one that begins.
    CHECK(stage.animator.CurrentState() == "in");
    CHECK(stage.mark.Scale().x == 0);

    stage.Run(1);
    // Events go by time and not by their order in the layout, which lists the one at 0.4 first.
    CHECK(stage.diary.text == "start ");
    // A quarter of the 0.4 seconds has passed: the offset went from 100 to 75, and the scale is
    // halfway to its key of 2 at 0.2.
    CHECK(stage.Offset().x == doctest::Approx(75));
    CHECK(stage.mark.Scale().x == doctest::Approx(1));
    CHECK(stage.diary.ink == doctest::Approx(1));
    CHECK(stage.animator.NormalisedTime() == doctest::Approx(0.25));

    stage.mark.SetPosition(stage.mark.Position() + Vec2{0, 7}); // someone else moves it too
    const Node& flag = *stage.page.Find("Flag");
    // These are the frames at 0.2, 0.3 and 0.4. A true or false value holds until the next key.
    for (const bool shown : {true, true, false})
    {
        stage.Run(1);
        CHECK(flag.IsActive() == shown);
    }
    CHECK(stage.Offset().x == doctest::Approx(0));
    // An offset track adds to the position and does not set it, so the 7 from outside stays.
    CHECK(stage.Offset().y == doctest::Approx(7));
    CHECK(stage.diary.color == Color{1, 1, 0, 1});
    CHECK(stage.diary.text == "start in ");
    CHECK(stage.animator.CurrentState() == "loop");

    stage.Run(5);
    // Half a second in a loop of 0.2 is two and a half rounds: the rotation stands at 180, and the
    // tick at 0.1 has come three times.
    CHECK(stage.mark.Rotation() == doctest::Approx(180));
    CHECK(stage.animator.NormalisedTime() == doctest::Approx(2.5));
    CHECK(stage.diary.text == "start in tick tick tick ");
}

TEST_CASE("states follow triggers and values")
{
    Stage stage;
    stage.animator.SetTrigger("hide"); // waits until the loop, which knows it
    stage.Run(4);
    CHECK(stage.animator.CurrentState() == "loop");
    stage.Run(1);
    // The trigger outlasted the first state, which has no change for it, and takes the loop out
    // before its first tick.
    CHECK(stage.animator.CurrentState() == "out");
    stage.Run(1);
    CHECK(stage.diary.text == "start in out ");
    CHECK(!stage.page.IsActive());

    stage.page.SetActive(true); // begins anew
    CHECK(stage.animator.CurrentState() == "in");
    // This change names no state to start from but also wants count to be 3. The trigger stays set
    // until the value fits.
    stage.animator.SetTrigger("show");
    stage.Run(1);
    CHECK(stage.animator.CurrentState() == "in");
    stage.animator.SetInt("count", 3);
    stage.Run(1);
    CHECK(stage.animator.CurrentState() == "third");
}

TEST_CASE("an animation can be played from anywhere, held and slowed")
{
    Stage stage;
    CHECK(!stage.animator.Play("nothing"));
    CHECK(stage.animator.Play("in", 0.5f));
    // Playing shows the picture at once without a frame: half of the way from 100 to 0.
    CHECK(stage.Offset().x == doctest::Approx(50));
    // This state gives no length, so its last key decides.
    CHECK(stage.animator.Length() == 0.4f);
    CHECK(stage.animator.LengthOf("loop") == 0.2f);

    stage.animator.speed = 0.5f;
    stage.Run(2);
    // Two frames at half speed add 0.1 seconds, which makes 0.3 of 0.4 and leaves a quarter of the
    // offset.
    CHECK(stage.Offset().x == doctest::Approx(25));
    stage.animator.SetEnabled(false);
    // Time stands still while the animator is disabled, and enabling it does not start the state
    // over.
    stage.Run(2);
    stage.animator.SetEnabled(true);
    CHECK(stage.Offset().x == doctest::Approx(25));

    stage.animator.Replay(1);
    CHECK(stage.Offset().x == doctest::Approx(0));
    CHECK(stage.animator.NormalisedTime() == 1);
    stage.Run(1);
    // The event at the end is still called after the jump there, while the one at 0 was passed
    // over by playing from the middle.
    CHECK(stage.diary.text == "in "); // what waits for the end is not left waiting
}

TEST_CASE("a layout that animates what does not exist is refused")
{
    // Each track has one fault: a field that is unknown or not listed, a key without a value,
    // times that run backwards, no keys, or a missing node.
    const std::string cases[] = {
        R"(field="colour" keys="0: 1")",
        R"(field="Diary.pen" keys="0: 1")",
        R"(field="Diary.text" keys="0: 1")",
        R"(field="scale" keys="0: 1; 0.1")",
        R"(field="scale" keys="1: 1; 0: 1")",
        R"(field="scale" keys="")",
        R"(field="scale" of="Nobody" keys="0: 1")",
    };
    for (const std::string& track : cases)
    {
        CAPTURE(track);
        // The two line breaks put the track on the third line, which the error has to name.
        const std::string text = "<node><Animator>\n<states><item><tracks>\n<item " + track +
                                 "/></tracks></item></states></Animator></node>";
        std::vector<std::string> errors;
        const Layout layout("page", Layout::Flatten("page", [&](const std::string&) { return text; }, errors));
        // Flattening and building report into the same list, and together they may give only one
        // error for a fault.
        layout.Build(errors).DestroyNow();
        REQUIRE(errors.size() == 1);
        CHECK(errors[0].starts_with("page:3: "));
    }
}
