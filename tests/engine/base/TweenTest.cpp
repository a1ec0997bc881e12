/*
 * Runs tweens, sequences and waits through frames of fixed length and compares the rounded
 * positions of a node with lists worked out by hand. TweenStage supplies the node, steps the
 * engine and shuts it down again at the end of a case. Doctest enters a test case anew for each
 * subcase, so the setup above the subcases is repeated and none sees what another has moved.
 * Values change while frames are run, except where a test calls Complete, which acts at once.
 */
#include "engine/base/Tween.h"
#include "engine/base/AtExit.h"
#include "engine/base/Engine.h"
#include "engine/base/Node.h"
#include "engine/base/Wait.h"

#include <doctest/doctest.h>

namespace
{

/// A node to move, and frames of a tenth of a second.
struct TweenStage
{
    Node& node = Node::Create("node", Tree::Root());

    // One subcase doubles the clock scale through a static call, so it is put back here; otherwise
    // the places expected by later cases would shift. Two subcases have already shut the engine
    // down themselves, so a second ShutDown has to be harmless.
    ~TweenStage()
    {
        Clock::SetScale(1);
        Engine::ShutDown();
    }

    void Run(int frames)
    {
        for (int i = 0; i < frames; ++i)
            Engine::Step(0.1f);
    }
    float X() const { return node.Position().x; }

    /// Where the node is after each of the next frames.
    std::vector<int> Track(int frames)
    {
        std::vector<int> places;
        for (int i = 0; i < frames; ++i)
        {
            Run(1);
            // Steps of 0.1f do not add up exactly, so a place may come out as 11.9999. Rounding
            // makes that 12, where a plain cast would give 11.
            places.push_back(static_cast<int>(std::lround(X())));
        }
        return places;
    }
};

using Places = std::vector<int>;

} // namespace

TEST_CASE("every ease begins at the start and ends at the target")
{
    // Relies on the eases being numbered without gaps up to OutBack. One added behind it would not
    // be tested until this bound is moved.
    for (int i = 0; i <= static_cast<int>(Ease::OutBack); ++i)
    {
        const Ease ease = static_cast<Ease>(i);
        CAPTURE(NameOf(ease));
        CHECK(Eased(ease, 0) == 0);
        CHECK(Eased(ease, 1) == 1);
        // Catches a jump right beside the ends. Doctest scales the tolerance by one plus the
        // larger value, so this allows about 0.02 around 0 and the next line about 0.04 around 1.
        CHECK(Eased(ease, 0.001) == doctest::Approx(0).epsilon(0.02));
        CHECK(Eased(ease, 0.999) == doctest::Approx(1).epsilon(0.02));
        const double middle = Eased(ease, 0.5);
        const std::string name(NameOf(ease));
        // "InOut" has to be asked for first, because such names begin with "In" as well. The
        // others lag behind at half time if they begin with "In" and are ahead if not.
        if (name == "Linear" || name.starts_with("InOut"))
            CHECK(middle == doctest::Approx(0.5));
        else
            CHECK((middle < 0.5) == name.starts_with("In"));
    }
    CHECK(Eased(Ease::Default, 0.5) == 0.75);
    CHECK(Eased(Ease::OutBack, 0.7) > 1);
}

TEST_CASE("a tween takes a value to its target")
{
    TweenStage stage;
    stage.node.SetX(10);
    const auto move = [&] { return Tween::PositionX(stage.node, 20, 0.5).SetEase(Ease::Linear); };

    SUBCASE("over its time")
    {
        move();
        CHECK(stage.Track(7) == Places{12, 14, 16, 18, 20, 20, 20});
    }
    SUBCASE("after a delay, from where the value is then")
    {
        // The start value is read when the delay is over, not when the tween is made. The second
        // frame ends the delay at 0, and the 20 units from there take five frames of 4.
        move().SetDelay(0.2);
        stage.Run(1);
        stage.node.SetX(0);
        CHECK(stage.Track(6) == Places{0, 4, 8, 12, 16, 20});
    }
    SUBCASE("several times")
    {
        move().SetLoops(2);
        // The fifth frame falls on the end of the first pass and already shows the start of the
        // second, so 10 appears there and 20 is reached only after the last pass.
        CHECK(stage.Track(11) == Places{12, 14, 16, 18, 10, 12, 14, 16, 18, 20, 20});
    }
    SUBCASE("and back, without end")
    {
        Tween tween = move().SetLoops(Tween::Endless, Loop::BackAndForth);
        CHECK(stage.Track(11) == Places{12, 14, 16, 18, 20, 18, 16, 14, 12, 10, 12});
        tween.Complete();
        CHECK(stage.X() == 20);
        CHECK(!tween.IsActive());
    }
    SUBCASE("in game time or in real time")
    {
        Clock::SetScale(2);
        move();
        // At scale 2 a frame counts as 0.2 s, which gives 14, 18 and then the target, as 0.6 s is
        // past the end. In real time the same frame stays 0.1 s, hence the steps of 2 below.
        CHECK(stage.Track(3) == Places{14, 18, 20});
        stage.node.SetX(10);
        move().SetTime(TimeKind::Real);
        CHECK(stage.Track(3) == Places{12, 14, 16});
    }
    SUBCASE("unless it is paused or killed")
    {
        Tween tween = move();
        stage.Run(1);
        tween.Pause();
        CHECK(tween.IsActive());
        CHECK(!tween.IsPlaying());
        // Paused frames do not count towards the tween's time: after Resume it goes on to 14, not
        // to 18. Kill then leaves the value where it stands.
        CHECK(stage.Track(2) == Places{12, 12});
        tween.Resume();
        CHECK(stage.Track(1) == Places{14});
        tween.Kill();
        CHECK(stage.Track(2) == Places{14, 14});
        CHECK(!tween.IsActive());
    }
    SUBCASE("unless the node is gone")
    {
        Tween tween = move();
        bool ended = false;
        tween.OnEnd([&] { ended = true; });
        stage.Run(1);
        stage.node.DestroyNow();
        CHECK(!tween.IsActive());
        stage.Run(1);
        CHECK(ended);
    }
}

TEST_CASE("whole numbers and colours arrive exactly")
{
    TweenStage stage;
    int amount = 0;
    Color color;
    Tween::Value(stage.node, 0, 123'456'789, 0.2, [&](int value) { amount = value; }).SetEase(Ease::Linear);
    Tween::Value(stage.node, Color{1, 0, 0, 1}, Color{0, 0.1f, 0, 0}, 0.2, [&](Color value) { color = value; });
    stage.Run(1);
    CHECK(amount == 61'728'395);
    stage.Run(1);
    // A float of this size moves in steps of 8 and would land on 123'456'792, so the check fails
    // if the number passes through a float on its way.
    CHECK(amount == 123'456'789);
    CHECK(color == Color{0, 0.1f, 0, 0});
}

TEST_CASE("a sequence plays its parts in order")
{
    TweenStage stage;
    std::string calls;
    // The inner callback copies the letter, since the parameter is gone by the time the sequence
    // calls it, but refers to the shared string.
    const auto call = [&](char name) { return [&calls, name] { calls += name; }; };
    const auto moveTo = [&](float x, double seconds)
    { return Tween::PositionX(stage.node, x, seconds).SetEase(Ease::Linear); };

    SUBCASE("one after the other, together, with pauses and calls")
    {
        // Together starts beside the part before it and the longer one decides when the next
        // begins: move and rotation end at 0.3 s, where b is called. The pause lasts until 0.5 s,
        // and the nested move until 0.7 s, where c and d follow.
        Sequence()
            .Call(call('a'))
            .Then(moveTo(20, 0.2))
            .Together(Tween::Rotation(stage.node, 90, 0.3).SetEase(Ease::Linear))
            .Call(call('b'))
            .Pause(0.2)
            .Then(Sequence().Then(moveTo(0, 0.2)).Call(call('c')))
            .OnComplete(call('d'));
        CHECK(stage.Track(2) == Places{10, 20});
        CHECK(calls == "a");
        CHECK(stage.Track(5) == Places{20, 20, 20, 10, 0});
        CHECK(stage.node.Rotation() == 90);
        CHECK(calls == "abcd");
    }
    SUBCASE("again and again")
    {
        Tween sequence = Sequence().Then(moveTo(20, 0.2)).Call(call('a')).Then(moveTo(30, 0.1)).SetLoops(3);
        CHECK(stage.Track(10) == Places{10, 20, 0, 10, 20, 0, 10, 20, 30, 30});
        CHECK(calls == "aaa");
        CHECK(!sequence.IsActive());
    }
    SUBCASE("back and forth")
    {
        Sequence().Then(moveTo(20, 0.2)).Call(call('a')).Pause(0.1).SetLoops(Tween::Endless, Loop::BackAndForth);
        // A pass takes 0.3 s. On the way back the pause comes first, so 20 stands for three frames
        // in a row. The call is made on the two forward passes and not on the way back, hence
        // "aa".
        CHECK(stage.Track(12) == Places{10, 20, 20, 20, 10, 0, 10, 20, 20, 20, 10, 0});
        CHECK(calls == "aa");
    }
    SUBCASE("to its end at once")
    {
        Tween sequence = Sequence().Then(moveTo(20, 0.2)).Then(moveTo(30, 0.1)).Call(call('a'));
        sequence.Complete();
        CHECK(stage.X() == 30);
        CHECK(calls == "a");
    }
    SUBCASE("past a node that is gone")
    {
        Node& other = Node::Create("other", Tree::Root());
        Sequence().Then(Tween::PositionX(other, 5, 0.2)).Then(moveTo(20, 0.2));
        stage.Run(1);
        other.DestroyNow();
        // The part whose node is gone keeps its 0.2 s: the next move begins at the end of the
        // second frame, not at once.
        CHECK(stage.Track(3) == Places{0, 10, 20});
    }
}

TEST_CASE("a wait for a tween ends with it, or as its caller chose when cancelled")
{
    TweenStage stage;
    std::string outcome;
    const auto wait = [&](Tween tween, CancelToken token, OnCancel reaction)
    {
        // The coroutine takes what it needs as parameters, which live in its frame. Captures would
        // live in this temporary lambda, which is gone after the first suspension.
        [](Tween tween, CancelToken token, OnCancel reaction, std::string& outcome) -> Task<>
        {
            try
            {
                co_await tween.Wait(token, reaction);
                outcome = "went on";
            }
            catch (const Cancelled&)
            {
                outcome = "threw";
            }
        }(tween, token, reaction, outcome)
                                                                                           .Forget();
    };
    const auto move = [&] { return Tween::PositionX(stage.node, 20, 0.2).SetEase(Ease::Linear); };

    struct Case
    {
        std::string name;
        OnCancel reaction;
        bool before;
        const char* outcome;
        float x;
    };
    // The position is read one frame after the cancellation, which finds the node at 10. So 10
    // means that the tween was stopped and 20 that it was completed or ran on. With Throw, a
    // cancellation during the wait stops the tween, while one made before it leaves the tween
    // running.
    const Case cases[] = {
        {"throw", OnCancel::Throw, false, "threw", 10},
        {"throw, before", OnCancel::Throw, true, "threw", 20},
        {"stop", OnCancel::Stop, false, "went on", 10},
        {"stop, before", OnCancel::Stop, true, "went on", 10},
        {"complete", OnCancel::Complete, false, "went on", 20},
        {"complete, before", OnCancel::Complete, true, "threw", 20},
    };
    SUBCASE("cancelled")
    {
        for (const Case& one : cases)
        {
            CAPTURE(one.name);
            stage.node.SetX(0);
            outcome = "";
            CancelSource token;
            const Tween moving = move();
            stage.Run(1);
            if (one.before)
                token.Cancel();
            wait(moving, token.Token(), one.reaction);
            // Where the token was cancelled before, this second call must change nothing. The
            // outcome is checked without a frame in between, so the waiting task has to go on
            // within Cancel itself.
            token.Cancel();
            CHECK(outcome == one.outcome);
            stage.Run(1);
            CHECK(stage.X() == one.x);
        }
    }
    SUBCASE("completed")
    {
        wait(move(), {}, OnCancel::Throw);
        stage.Run(1);
        CHECK(outcome == "");
        stage.Run(1);
        CHECK(outcome == "went on");
    }
    SUBCASE("killed")
    {
        Tween tween = move();
        wait(tween, {}, OnCancel::Throw);
        tween.Kill();
        CHECK(outcome == "went on");
    }
    SUBCASE("its node is gone")
    {
        wait(move(), {}, OnCancel::Throw);
        stage.node.DestroyNow();
        stage.Run(1);
        CHECK(outcome == "went on");
    }
    SUBCASE("the engine shuts down")
    {
        wait(move(), {}, OnCancel::Throw);
        Engine::ShutDown();
        CHECK(outcome == "threw");
    }
    SUBCASE("the engine shuts down, and the task goes on to wait for a frame")
    {
        [](Tween tween, std::string& outcome) -> Task<>
        {
            try
            {
                co_await tween;
            }
            catch (const Cancelled&)
            {
            }
            // Sets the outcome however the coroutine is left. If the second wait stayed suspended
            // after the shutdown, the outcome would remain empty.
            const AtExit ended([&] { outcome = "ended"; });
            co_await NextFrame();
        }(move(), outcome)
                                                     .Forget();
        Engine::ShutDown();
        CHECK(outcome == "ended");
    }
}
