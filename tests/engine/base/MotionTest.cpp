/*
 * Covers things that move or react: animator layouts that are refused, a punch, a spline through
 * child nodes, noise, and listeners with a throttle. The Scene fixture offers one node with a
 * spline on it and shuts the engine down afterwards. Time is moved on by Engine::Step in chosen
 * lengths rather than by waiting.
 */
#include "engine/base/BezierSpline.h"
#include "engine/base/Engine.h"
#include "engine/base/Layout.h"
#include "engine/base/Listen.h"
#include "engine/base/Noise.h"
#include "engine/base/Tween.h"

#include <doctest/doctest.h>

namespace
{

struct Scene
{
    ~Scene() { Engine::ShutDown(); }

    // These are references, and a test may destroy the node itself, as the one about listeners
    // does; neither may be used after that.
    Node& node = Node::Create("Thing", Tree::Root());
    BezierSpline& spline = node.Add<BezierSpline>();
};

} // namespace

TEST_CASE("an animator that names what it does not have is refused")
{
    const struct
    {
        const char* animator;
        const char* complaint;
    } cases[] = {
        {R"(<states><item name="a" next="b"/></states>)", R"(next="b" names no state)"},
        {R"(<states><item name="a"/></states><changes><item to="b"/></changes>)", R"(to="b" names no state)"},
        {R"(<states><item name="a"/></states><changes><item in="c" to="a"/></changes>)", R"(in="c" names no state)"},
        {R"(<states><item name="a"/><item name="a"/></states>)", "two states"},
        {R"(<states><item name="a"><tracks><item of="Bare" field="Animator.speed" keys="0: 1"/></tracks></item></states>)",
         "node Bare has no Animator"},
    };
    for (const auto& [animator, complaint] : cases)
    {
        std::vector<std::string> errors;
        // Bare stands beside the animator for the last case, where the node is found but carries
        // no Animator.
        Layout("test", fmt::format(R"(<node><Animator>{}</Animator><node name="Bare"/></node>)", animator))
            .BuildStrictly(errors)
            .DestroyNow();
        REQUIRE(errors.size() == 1);
        CHECK_MESSAGE(errors[0].contains(complaint), errors[0]);
    }
}

TEST_CASE_FIXTURE(Scene, "a punch swings to both sides and leaves the node where others have put it meanwhile")
{
    Tween::Punch(node, {10, 0}, 0.5, 20);
    float least = 0, most = 0;
    // Sixty steps of 0.01 make 0.6, a little more than the 0.5 given to the punch, so the position
    // checked at the end is the one it comes to rest at.
    for (int frame = 0; frame < 60; ++frame)
    {
        Engine::Step(0.01f);
        node.SetY(float(frame));
        least = std::min(least, node.Position().x);
        most = std::max(most, node.Position().x);
    }
    CHECK((most > 8 && most <= 10));
    // The swing back has to be smaller than the swing out, so the movement dies down.
    CHECK((least < -7 && least > -most));
    // doctest adds 1 to the larger value before it applies epsilon, so against 0 this allows a
    // deviation of about 0.0001.
    CHECK(node.Position().x == doctest::Approx(0).epsilon(1e-4));
    CHECK(node.Position().y == 59);
}

TEST_CASE_FIXTURE(Scene, "a spline passes through its points without a corner, also after they have moved")
{
    // Without any points the spline answers with the place of its own node.
    CHECK(spline.GetPoint(0.5f) == node.WorldPosition());
    for (const Vec2 place : {Vec2{0, 0}, Vec2{100, 80}, Vec2{150, 0}})
        Node::Create("Point", node).SetPosition(place);
    // Moves the last point from x = 150 to 200; the checks below must see the new place.
    spline.Point(2).SetWorldPosition({200, 0});
    // A position before the start is held at the first point.
    CHECK(spline.GetPoint(-1) == Vec2{0, 0});
    CHECK(spline.GetPoint(0.5f) == Vec2{100, 80});
    CHECK(spline.GetPoint(1) == Vec2{200, 0});
    // The middle point, with y = 80, lies at 0.5. Straight lines would already be down to 80 *
    // 0.98 = 78.4 here, so a value above 79.8 means a rounded top.
    CHECK(spline.GetPoint(0.49f).y > 79.8f);
    CHECK(spline.GetPoint(0.51f).y > 79.8f);
}

TEST_CASE("noise wanders without jumps, also along an axis and below zero")
{
    float least = 1, most = 0, widestStep = 0;
    // The second coordinate stays 0, and x passes whole numbers on both sides of zero, so a jump
    // at one of them would show up in widestStep.
    for (float x = -20; x < 20; x += 0.01f)
    {
        const float value = PerlinNoise(x, 0);
        least = std::min(least, value);
        most = std::max(most, value);
        widestStep = std::max(widestStep, std::abs(PerlinNoise(x + 0.01f, 0) - value));
    }
    CHECK(least < 0.3f);
    CHECK(most > 0.7f);
    CHECK(widestStep < 0.02f);
}

TEST_CASE_FIXTURE(Scene, "listeners hear what they asked for, and nothing after their owner's end")
{
    std::string heard;
    Event<int> event;
    const Task<int> next = Next(event);
    // Publish(2) must leave no "once2" in the text, as the first value ends this subscription.
    const Subscription once = SubscribeOnce(event, [&](int value) { heard += fmt::format("once{} ", value); });
    event.Publish(1);
    event.Publish(2);
    CHECK(next.IsDone());

    Observed<int> first, second;
    // The function is called once right away, giving sum0, and again for second = 3, giving sum3.
    // Its owner, the spline, goes with the node, so first.Set(1) must not add a sum4.
    OnAnyChange(spline, [&] { heard += fmt::format("sum{} ", first.Get() + second.Get()); }, first, second);
    second.Set(3);
    node.DestroyNow();
    first.Set(1);
    CHECK(heard == "once1 sum0 sum3 ");

    // At 0.4 after the first pass the throttle still refuses, and at 0.6 it lets through. The
    // refused attempt in between does not start the 0.5 anew.
    Throttle throttle(0.5);
    CHECK(throttle.Passes());
    Engine::Step(0.4f);
    CHECK_FALSE(throttle.Passes());
    Engine::Step(0.2f);
    CHECK(throttle.Passes());
}
