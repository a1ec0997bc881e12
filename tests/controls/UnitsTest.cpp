/*
 * Shows small controls, from inline layouts or the templates in assets, and checks how they look
 * and answer after a given time. A case usually calls Show, sets values or touches a node, lets
 * frames pass with Wait and then compares. Times are often chosen just before and just after a
 * change, so shifting one Wait moves the later checks as well. Some cases alter state that
 * outlives them, such as the clock source, the message speed or the environment flag, and leave it
 * in a plain state at their end.
 */
#include "api/localsave/LocalSaveSetting.h"
#include "controls/animation/AnimationController.h"
#include "controls/animation/AnimatorHelpers.h"
#include "controls/animation/ArrowMovement.h"
#include "controls/animation/EvolutionAnimation.h"
#include "controls/badge/BadgeUnit.h"
#include "controls/button/BaseButton.h"
#include "controls/display/NodeSwitches.h"
#include "controls/gauge/CommonGauge.h"
#include "controls/gauge/CommonIntPlusMinusUnit.h"
#include "controls/gauge/CommonIntSlider.h"
#include "controls/image/FadeImage.h"
#include "controls/item/ItemIconNumberUnit.h"
#include "controls/text/AutoScrollText.h"
#include "controls/text/MessageComponent.h"
#include "core/util/GameClock.h"
#include "core/util/YarboEnvironment.h"
#include "engine/view/ui/Image.h"
#include "engine/view/ui/ParticleEmitter.h"
#include "tests/MasterTables.h"
#include "tests/controls/Templates.h"

TEST_CASE_FIXTURE(TemplatePage, "an animation tells its words and its end, and its tracks have their consequences")
{
    auto& effect = Show<AnimationController>(R"xml(<node><AnimationController/>
        <Animator><states><item name="show"><tracks>
            <item of="Gauge" field="CommonGauge.value" keys="0: 0; 1: 1" ease="Linear"/>
            <item of="Word" field="Label.fontSize" keys="0: 20; 0.5: 40" ease="Hold"/>
            <item of="Flip" field="Image.frame" keys="0: 0; 0.5: 7" ease="Hold"/></tracks>
            <events><item at="0.2" call="CustomCallback(hit)"/><item at="1" call="AnimationEnd"/></events></item></states></Animator>
        <use layout="ui/gauge"/><label name="Word" text="word"/><image name="Flip" frames="a|b"/></node>)xml");
    Node& node = effect.GetNode();
    std::string told;
    effect.customTriggerSubject.Add([&](const std::string& word) { told += word; });
    // Notes whether the node is still active when the end is told. An animation that stays is
    // hidden before the call, while one that is destroyed on its end is still shown during it.
    effect.endCallback = [&] { told += node.IsActive() ? " shown" : " hidden"; };
    const Task<> end = effect.WaitForEnd();
    const Label& word = *node.GetInChildren<Label>();
    const Image& flip = *node.Find("Flip")->Get<Image>();

    // At 0.4 seconds the linear gauge stands at 0.4, while the font size with ease Hold keeps its
    // first key of 20 until 0.5 is reached.
    Wait(0.4);
    CHECK(node.GetInChildren<CommonGauge>()->GetValue() == doctest::Approx(0.4));
    CHECK(word.GetLayout().FontSize() == 20);
    const Sprite first = flip.GetSprite();
    Wait(0.2);
    CHECK(word.GetLayout().FontSize() == 40);
    // The second key asks for frame 7 though there are only the two frames a and b. A picture must
    // still show, and not the first one.
    CHECK((first && flip.GetSprite() && flip.GetSprite().texture != first.texture));
    CHECK_FALSE(end.IsDone());
    Wait(0.5);
    CHECK(told == "hit hidden");
    CHECK(end.IsDone());

    // The handle becomes empty when the node is destroyed. The plain reference must not be used
    // after that.
    const Ptr<Node> handle = &node;
    effect.isDestroyOnEnd = true;
    // Showing the node again starts the state from its beginning, so the word and the end are both
    // told a second time.
    node.SetActive(true);
    Wait(1.1);
    CHECK_FALSE(handle);
    CHECK(told == "hit hiddenhit shown");
}

TEST_CASE_FIXTURE(TemplatePage, "a loop that is shown late runs in step with the clock")
{
    // Lets the clock run on before the loop is shown, so that starting at 0 would be noticed.
    Wait(0.3);
    const auto& animator =
        Show<Animator>(R"(<node><SyncAnimator anim="."/><use layout="ui/motion/spin" realTime="false"/></node>)");
    // With the clock at 7.3 seconds the loop has to stand at 0.3, however late it was shown.
    CHECK(animator.NormalisedTime() == doctest::Approx(std::fmod(Clock::Now(TimeKind::Game), 1)).epsilon(1e-3));
}

TEST_CASE_FIXTURE(TemplatePage, "an arrow to the right is mirrored, and nods away and back")
{
    const Node& arrow = Show<ArrowMovement>(R"(<node><ArrowMovement Arrow="." direction="RIGHT"/></node>)").GetNode();
    const float home = arrow.Position().x;
    // After one second the arrow is 5 to the left of its place, against its direction, and after
    // two it is back.
    Wait(1);
    CHECK(arrow.Scale().x == -1);
    CHECK(arrow.Position().x == doctest::Approx(home - 5));
    Wait(1);
    CHECK(std::abs(arrow.Position().x - home) < 0.5f);
}

TEST_CASE_FIXTURE(TemplatePage, "a dated node is shown from its second on, or only until then")
{
    // The clock stands still at noon, so the comparison is exact to the second. The source is
    // static and is put back at the end.
    const auto before = std::exchange(GameClock::source, [] { return DateTime(2024, 3, 1, 12); });
    // One second ahead is not reached, the very second is, and a text that is no date counts as
    // reached.
    for (const auto& [date, isReached] :
         {std::pair{"2024-03-01 12:00:01", false}, {"2024-03-01 12:00:00", true}, {"soon", true}})
        for (const bool hidesBefore : {true, false})
        {
            const auto& unit = Show<NodeHideComponent>(fmt::format(
                R"(<node><NodeHideComponent dateTime="{}" hideBeforeDateTime="{}" targetObject="It"/><node name="It"/></node>)",
                date, hidesBefore));
            Wait(0.05);
            // The two flags must agree: with 12:00:01 and hideBeforeDateTime false, neither holds
            // and the node is shown until its date comes.
            CHECK_MESSAGE(unit.GetNode().Find("It")->IsActive() == (isReached == hidesBefore), date);
        }
    GameClock::source = before;
}

TEST_CASE_FIXTURE(TemplatePage, "particles come at their rate, and a burst that is over costs nothing")
{
    // A rate of 20 a second and a life of one second keep 20 particles alive. With prewarm they
    // are there from the start, and after two seconds births and deaths still balance.
    auto& steady = Show<ParticleEmitter>(R"(<particleEmitter rate="20" life="1 1" prewarm="true"/>)");
    CHECK(steady.Count() == 20);
    Wait(2.02);
    CHECK(steady.Count() == 20);
    steady.SetEnabled(false);
    CHECK(steady.Count() == 0);

    CHECK(Show<ParticleEmitter>(R"(<use layout="ui/burst"/>)").Count() == 24);
    Wait(1.1);
    // By now the particles of the burst are gone. The count of changes is that of the tree, and
    // ten more frames must not raise it.
    const long changes = Tree::Changes();
    Wait(0.1);
    CHECK(Tree::Changes() == changes);
}

TEST_CASE_FIXTURE(TemplatePage, "an evolution can be closed, also when its card is unknown")
{
    auto& evolution = Show<EvolutionAnimation>(R"(<use layout="ui/evolution"/>)");
    std::string told;
    evolution.changeCardCallback = [&] { told += "changed "; };
    evolution.closeCallback = [&] { told += "closed"; };
    // The page has no card tables, so card 7 cannot be found. The sequence must run on to its
    // button all the same.
    evolution.Play(1, 7);
    const Node& ok = *evolution.GetNode().Find("Ok");
    Wait(2);
    CHECK_FALSE(ok.IsActive());
    Wait(0.5);
    // The button is still hidden after 2 seconds. Half a second later it takes the press, and the
    // change of the card has been told before the closing.
    Hold(ok);
    Wait(0.6);
    CHECK(told == "changed closed");
    CHECK_FALSE(evolution.GetNode().IsActive());
}

TEST_CASE_FIXTURE(TemplatePage, "a message is typed at the player's speed")
{
    // Hides the table member of the page within this case. The rows hold nothing but their ids.
    const MasterTables tables({{"/constant", R"([{"id": 8}, {"id": 9}, {"id": 10}, {"id": 11}])"}});
    auto& window = Show<MessageComponent>(R"(<use layout="ui/message_window"/>)");
    window.Show().Forget();
    // Twenty letters without the tags, which take no typing time: 100 frames at normal speed come
    // to 5 frames a letter.
    const std::string twenty = "あいうえお<b>かきくけこ</b>さしすせそたちつてと";
    const auto lasts = [&](const Task<>& task)
    {
        // One frame is 0.01 seconds. The limit of 500 makes a task that never ends fail the check
        // instead of hanging.
        int frames = 0;
        for (; !task.IsDone() && frames < 500; ++frames)
            Wait(0.01);
        return frames;
    };
    // A reference into the shared settings, so each assignment below acts on the window at once
    // and lasts beyond this case.
    MessageSpeedType& speed = LocalSaveSetting::Instance().messageSpeedType;

    speed = MessageSpeedType::ALL;
    CHECK(lasts(window.SetMessage(twenty)) == 30);
    speed = MessageSpeedType::NORMAL;
    CHECK(lasts(window.SetMessage(twenty)) == 100);

    speed = MessageSpeedType::SLOW;
    const Task<> older = window.SetMessage("むかしのことば");
    // A new message takes the place of the one being typed, whose task must then end within a
    // frame instead of staying open.
    const Task<> newer = window.SetMessage(twenty);
    CHECK(lasts(older) == 1);
    // A tap during slow typing brings the rest quickly: at most 11 more frames are left. The whole
    // text, tags included, is the message afterwards.
    Hold(window.GetNode());
    CHECK(lasts(newer) <= 11);
    CHECK(window.GetMessage() == twenty);

    const Task<> waiting = window.WaitUntilTap();
    Wait(1);
    // Waiting alone ends nothing. The tap icon stays until a tap, which removes it and completes
    // the task together.
    CHECK((window.IsTapIconEnabled() && !waiting.IsDone()));
    Hold(window.GetNode());
    CHECK((!window.IsTapIconEnabled() && waiting.IsDone()));

    CHECK(lasts(window.Hide()) < 30);
    CHECK((window.GetMessage().empty() && !window.GetNode().IsActive()));
    speed = MessageSpeedType::NORMAL;
}

TEST_CASE_FIXTURE(TemplatePage, "a counter stays within its bounds, and counts faster while it is held")
{
    auto& counter = Show<CommonIntPlusMinusUnit>(R"(<use layout="ui/counter" at="100 100"/>)");
    const Node& minus = *counter.GetNode().Find("Minus");
    const Node& plus = *counter.GetNode().Find("Plus");
    int refused = 0;
    counter.OnClickMinusAtDisable = [&] { ++refused; };
    counter.SetMinValue(1);
    counter.SetMaxValue(200);
    // Below the minimum, so the value becomes 1. The press on minus then changes nothing and is
    // reported through the callback for a disabled button.
    counter.SetValue(-3);
    Hold(minus);
    CHECK(counter.GetValue() == 1);
    CHECK(refused == 1);
    Hold(plus);
    CHECK(counter.GetValue() == 2);

    // Half a second of holding adds two, from 2 to 4. The second after it adds nothing, so the
    // counting stops with the release.
    Hold(plus, 0.5);
    Wait(1);
    CHECK(counter.GetValue() == 4);
    // From 4 to 200 in 3.5 seconds is 56 a second on average, far more than the first half second
    // gave, and it stops at the maximum.
    Hold(plus, 3.5);
    CHECK(counter.GetValue() == 200);

    // A lower maximum leaves the value of 200 as it is and merely disables plus.
    counter.SetMaxValue(5);
    CHECK(counter.GetValue() == 200);
    CHECK_FALSE(plus.Get<BaseButton>()->IsEnable());
    counter.SetEnable(false);
    CHECK_FALSE(minus.Get<BaseButton>()->IsEnable());
    // Enabling the counter brings minus back because 200 is above the minimum of 1.
    counter.SetEnable(true);
    CHECK(minus.Get<BaseButton>()->IsEnable());
}

TEST_CASE_FIXTURE(TemplatePage, "a slider gives the numbers from its minimum to its maximum")
{
    auto& slider = Show<CommonIntSlider>(R"(<use layout="ui/int_slider" at="80 100" size="440 64"/>)");
    const Node& handle = *slider.GetNode().Find("Handle");
    const auto dragTo = [&](float left)
    {
        Touch::Press(0, handle.WorldPosition());
        for (const float down : {60.f, 61.f, 62.f})
            Touch::Move(0, Point(left, down));
        Touch::Release(0, Touch::Position());
        // World positions are 640 less than the left values used for touches, so both are compared
        // on the same scale.
        return fmt::format("{} at {}", slider.GetValue(), std::round(handle.WorldPosition().x + 640));
    };
    slider.SetMinValue(1);
    slider.SetMaxValue(5);
    // Five numbers lie 100 apart, from 100 to 500. A drag to 900 ends at the last one, 310 snaps
    // back to 300 for the number 3, and 0 ends at the first.
    CHECK(dragTo(900) == "5 at 500");
    CHECK(dragTo(310) == "3 at 300");
    CHECK(dragTo(0) == "1 at 100");
    slider.SetEnable(false);
    CHECK(dragTo(400) == "1 at 100");
    slider.SetEnable(true);
    // Minimum and maximum are now both 1. The range has no width, and the handle must still find
    // its place at the left end.
    slider.SetMaxValue(1);
    CHECK(dragTo(400) == "1 at 100");
}

TEST_CASE_FIXTURE(TemplatePage, "a badge counts up to 99 and is gone at 0")
{
    auto& badge = Show<BadgeUnit>(R"(<use layout="ui/badge_unit" type="NEW"/>)");
    // The layout asks for the type NEW, but giving a number hides that mark and shows the count,
    // cut from 150 to 99.
    BadgeUtil::SetNumberBadge(badge, 150);
    CHECK(Text(badge, "Count") == "99");
    CHECK_FALSE(badge.GetNode().Find("New")->IsActive());
    badge.SetNumber(0);
    CHECK(Text(badge, "Count") == "-");
}

TEST_CASE_FIXTURE(TemplatePage, "what is held turns red when nothing is left of it")
{
    auto& unit = Show<ItemIconNumberLeftRightUnit>(R"(<use layout="ui/item_left_right" limit="LEFT"/>)");
    const Label& held = *unit.GetNode().Find("Left/Value")->Get<Label>();
    const Color usual = held.GetColor();
    // A left value of 0 keeps its colour while the right side has not been given. Setting the
    // right side colours the left label too.
    unit.SetLeftData(Constants::RewardType::ITEM, 1, 0);
    CHECK(held.GetColor() == usual);
    unit.SetRightData(Constants::RewardType::ITEM, 1, 1200);
    CHECK(Text(unit, "Right/Value") == "1,200");
    CHECK(held.GetColor() == Color::FromRgb(std::uint32_t(YarboConfig::FontColorType::red1)));
    // 3 is still far below 1,200 and the limit still holds, yet the label turns black, because it
    // is no longer 0.
    unit.SetLeftData(Constants::RewardType::ITEM, 1, 3);
    CHECK(held.GetColor() == Color::FromRgb(std::uint32_t(YarboConfig::FontColorType::black1)));
    CHECK(unit.IsLimit());
}

TEST_CASE_FIXTURE(TemplatePage, "a line runs only while it is too long, with its copy one gap behind")
{
    auto& marquee = Show<AutoScrollText>(R"(<use layout="ui/marquee" size="100 36" label="あいうえおかきくけこ"/>)");
    const Node& text = *marquee.GetNode().Find("Text");
    const Node& follower = *marquee.GetNode().Find("Follower");
    // The text rests at first and has moved 50 to the left after 3 seconds in all. Its copy then
    // stands at 240, which is 290 behind it.
    Wait(0.9);
    CHECK(text.Position().x == 0);
    Wait(2.1);
    CHECK(text.Position().x == doctest::Approx(-50));
    CHECK(follower.Position().x == doctest::Approx(240));

    // Two letters fit into the width of 100, so the text returns to 0 and the copy is hidden.
    marquee.SetText("あい");
    Wait(2);
    CHECK(text.Position().x == 0);
    CHECK(Text(marquee, "Follower") == "-");
}

TEST_CASE_FIXTURE(TemplatePage, "a fade that is begun again waits again, and ends once")
{
    auto& fade = Show<FadeImage>(R"(<image><FadeImage delay="1"/></image>)");
    int ends = 0;
    fade.OnComplete = [&] { ++ends; };
    Wait(1.2);
    CHECK(fade.Get<Image>()->GetAlpha() > 0);
    // Begun again in the middle of the fade. The delay of one second counts anew, so the image is
    // still clear 0.9 seconds later.
    fade.Execute();
    Wait(0.9);
    CHECK(fade.Get<Image>()->GetAlpha() == 0);
    Wait(1);
    CHECK(fade.Get<Image>()->GetAlpha() == 1);
    // A first run that had gone on beside the second would have made this 2.
    CHECK(ends == 1);
}

TEST_CASE_FIXTURE(TemplatePage, "a figure moves when it is told to, or after pauses of chance")
{
    auto& motion = Show<MotionAnimatorUnit>(R"(<node><MotionAnimatorUnit animator="."/><WaitTimeRandom anim="."/>
        <Animator><states><item name="rest"/><item name="sways"/><item name="blinks"/></states>
            <changes><item trigger="idle" to="sways"/><item trigger="show" to="blinks"/></changes></Animator></node>)");
    const Animator& animator = *motion.Get<Animator>();
    // The pause is of random length, so the checks stand outside its range: after 3.1 seconds it
    // must be over, and after 1.9 it must not.
    Wait(3.1);
    CHECK(animator.CurrentState() == "blinks");

    motion.PlayMotion(MotionAnimatorUnit::Motion::idle);
    // Begins a new pause, so the next 1.9 seconds are counted from here.
    motion.Get<WaitTimeRandom>()->WaitTime();
    Wait(1.9);
    CHECK(animator.CurrentState() == "sways");
    Wait(3.2);
    CHECK(animator.CurrentState() == "blinks");
}

TEST_CASE_FIXTURE(TemplatePage, "what reviewers shall not see is hidden from them alone")
{
    // The flag is shared by later cases, and ending with 0 leaves it off for them.
    for (const int isReview : {1, 0})
    {
        YarboEnvironment::data.isReview = isReview;
        const auto& unit =
            Show<ReviewHideComponent>(R"(<node><ReviewHideComponent targetObject="It"/><node name="It"/></node>)");
        Wait(0.05);
        CHECK(unit.GetNode().Find("It")->IsActive() == !isReview);
    }
}
