/*
 * Checks how tasks start, wait, are awaited together, fail and are cancelled, and how they come
 * back from a worker thread. Coroutines write words into a Trace, the test steps the engine by a
 * chosen number of frames, and Take returns the words joined by spaces and forgets them. The order
 * in which tasks were resumed can thus be read from one string.
 */
#include "engine/base/Engine.h"
#include "engine/base/Log.h"
#include "engine/base/Node.h"
#include "engine/base/Wait.h"
#include "engine/base/Worker.h"

#include <doctest/doctest.h>
#include <thread>

namespace
{

struct Trace
{
    std::vector<std::string> lines;

    void operator()(std::string line) { lines.push_back(std::move(line)); }
    std::string Take()
    {
        std::string joined;
        for (const std::string& line : std::exchange(lines, {}))
            joined += (joined.empty() ? "" : " ") + line;
        return joined;
    }
};

// The receiver points to this object, so the destructor has to take it out before the lines are
// gone.
struct LogTrace : Trace
{
    LogTrace()
    {
        SetLogReceiver([this](LogLevel, std::string_view line) { (*this)(std::string(line)); });
    }
    ~LogTrace() { SetLogReceiver({}); }
};

void StepFrames(int count, float seconds = 1.f / 60)
{
    for (int i = 0; i < count; ++i)
        Engine::Step(seconds);
}

} // namespace

TEST_CASE("a task runs at once to its first wait, and waiters go on in the order of asking")
{
    Trace trace;
    // With "this auto self" the closure is copied into the coroutine's frame, so captures outlive
    // a lambda that is gone after the call. What it captured by reference must still outlive the
    // task.
    const auto work = [&trace](this auto self, std::string name) -> Task<>
    {
        trace(name + "1");
        co_await NextFrame();
        trace(name + "2");
    };
    const Task<> a = work("a");
    const Task<> b = work("b");
    CHECK(trace.Take() == "a1 b1");
    StepFrames(1);
    CHECK(trace.Take() == "a2 b2");
    CHECK((a.IsDone() && b.IsDone()));
}

TEST_CASE("waits end when they should")
{
    Trace trace;
    Clock::SetScale(2);
    bool flag = false;
    [&](this auto self) -> Task<>
    {
        co_await Delay(1);
        trace("game");
    }()
                               .Forget();
    [&](this auto self) -> Task<>
    {
        co_await Delay(1, TimeKind::Real);
        trace("real");
    }()
                               .Forget();
    [&](this auto self) -> Task<>
    {
        co_await Until([&] { return flag; });
        trace("flag");
    }()
                               .Forget();

    StepFrames(30);
    CHECK(trace.Take() == "game"); // a second at double speed
    StepFrames(30);
    // Sixty frames make one real second; the doubled clock does not shorten this wait.
    CHECK(trace.Take() == "real");
    flag = true;
    StepFrames(1);
    CHECK(trace.Take() == "flag");
    // The scale is shared by the whole program and would otherwise change the timing of later
    // tests.
    Clock::SetScale(1);
}

TEST_CASE("a cancelled wait throws in the waiter; a forgotten failure reaches the log, a cancellation does not")
{
    LogTrace log;
    Trace trace;
    CancelSource source;
    const auto wait = [&trace](this auto self, CancelToken token) -> Task<>
    {
        try
        {
            co_await Delay(10, token);
        }
        catch (const Cancelled&)
        {
            trace("cancelled");
            // Thrown on, so that the task itself ends as cancelled; the empty log below shows that
            // this stays silent even though nobody awaits it.
            throw;
        }
    };
    wait(source.Token()).Forget();
    // Nothing completes this, so the token is the one thing that can end the wait, and it must do
    // so before any step.
    Completion<int> never;
    const Task<int> answer = never.Wait(source.Token());
    source.Cancel();
    CHECK(answer.IsDone());
    StepFrames(1);
    CHECK(trace.Take() == "cancelled");
    CHECK(log.Take().empty());

    []() -> Task<>
    {
        co_await NextFrame();
        throw std::runtime_error("out of stamps");
    }()
                .Forget();
    StepFrames(1);
    CHECK(log.Take().ends_with(" failed: out of stamps"));

    // A failure that somebody awaited is theirs alone.
    [](Trace& trace) -> Task<>
    {
        try
        {
            co_await [](this auto self) -> Task<int>
            {
                throw std::runtime_error("seen");
                // Not reached, but it makes the lambda a coroutine; without it the exception would
                // come from the call and not from the awaited task.
                co_return 1;
            }();
        }
        catch (const std::runtime_error& error)
        {
            trace(error.what());
        }
    }(trace)
                            .Forget();
    // No step is needed, as neither task comes to a wait that lasts.
    CHECK(trace.Take() == "seen");
    CHECK(log.Take().empty());
}

TEST_CASE("a source made of tokens is cancelled with any of them")
{
    CancelSource page;
    CancelSource caller;
    CancelSource linked{page.Token(), caller.Token()};
    const CancelToken token = linked.Token();
    caller.Cancel();
    CHECK(token.IsCancelled());
    // Cancellation passes from the tokens to the source made of them, and does not run back to the
    // other one.
    CHECK(!page.IsCancelled());
    // A token that is already cancelled makes the new source cancelled from the start.
    CHECK(CancelSource{caller.Token()}.IsCancelled());
}

TEST_CASE("a lock is given in order, also when its holder fails")
{
    Trace trace;
    Semaphore lock;
    const auto work = [&](this auto self, std::string name, int frames) -> Task<>
    {
        // The lock is held for as long as this local lives. Leaving by the exception below
        // destroys it too, which lets b have its turn.
        const auto turn = co_await lock.Take();
        trace(name + "+");
        co_await Frames(frames);
        trace(name + "-");
        if (name == "a")
            throw Cancelled();
    };
    work("a", 2).Forget();
    work("b", 1).Forget();
    work("c", 1).Forget();
    // The three hold the lock for 2 + 1 + 1 = 4 frames, so six leave some room.
    StepFrames(6);
    CHECK(trace.Take() == "a+ a- b+ b- c+ c-");
}

TEST_CASE("several are awaited together, and one task by several")
{
    Trace trace;
    const auto after = [](this auto self, int frames, int value) -> Task<int>
    {
        co_await Frames(frames);
        co_return value;
    };
    [&](this auto self) -> Task<>
    {
        std::vector<Task<int>> tasks;
        tasks.push_back(after(3, 1));
        tasks.push_back(after(1, 2));
        // Results come in the order of the tasks, not of their ends: the 2 is ready after one
        // frame and still stands second.
        for (const int value : co_await WhenAll(std::move(tasks)))
            trace(std::to_string(value));
    }()
                               .Forget();
    const Task<int> shared = after(2, 7);
    // Both waiters refer to the same task, which therefore has to outlive them; each gets the
    // value 7.
    for (int i = 0; i < 2; ++i)
        [&](this auto self) -> Task<> { trace("shared" + std::to_string(co_await shared)); }().Forget();
    StepFrames(2);
    CHECK(trace.Take() == "shared7 shared7");
    StepFrames(1);
    CHECK(trace.Take() == "1 2");
}

TEST_CASE("work for another thread comes back to the main one with its result or failure")
{
    const auto main = std::this_thread::get_id();
    std::string seen;
    [&](this auto self) -> Task<>
    {
        const bool elsewhere = co_await OnWorker([main] { return std::this_thread::get_id() != main; });
        seen += elsewhere && std::this_thread::get_id() == main ? "there and back" : "wrong thread";
        try
        {
            // The exception is thrown on the worker and has to arrive here, in the waiting
            // coroutine.
            co_await OnWorker([] { throw std::runtime_error(", failed"); });
        }
        catch (const std::runtime_error& error)
        {
            seen += error.what();
        }
    }()
                               .Forget();
    // No step is made in this test, so this call has to see both pieces of work through, although
    // the second is handed out after the first has come back.
    FinishWorkers();
    CHECK(seen == "there and back, failed");
}

TEST_CASE("a task in a method keeps the memory of its object, and the handle says that the object is gone")
{
    struct Page : Component
    {
        std::string title = "evening";
        Task<> Show(Trace& trace)
        {
            // Taken before the wait, while the object stands. After it, title is still read from
            // the object's memory, while this handle tells that the page is gone.
            const Ptr<Page> self = this;
            co_await NextFrame();
            trace(title + (self ? " stands" : " is gone"));
        }
    };
    Trace trace;
    Node& node = Node::Create("page", Tree::Root());
    Page& page = node.Add<Page>();
    page.Show(trace).Forget();
    node.DestroyNow();
    StepFrames(1);
    CHECK(trace.Take() == "evening is gone");
}
