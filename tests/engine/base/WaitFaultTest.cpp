/*
 * Checks two awkward moments for waiting tasks: a cancellation made while waiters are being told,
 * and a condition that throws.
 */
#include "engine/base/Engine.h"
#include "engine/base/Wait.h"

#include <doctest/doctest.h>

TEST_CASE("whoever is told first may cancel the others that wait for the same")
{
    const Completion<> completion;
    CancelSource others;
    int ended = 0;
    const auto wait = [&](CancelToken token, bool cancels) -> Task<>
    {
        co_await completion.Wait(token);
        ++ended;
        if (cancels)
            others.Cancel();
    };
    const Task<> first = wait({}, true);
    const Task<> second = wait(others.Token(), false);
    // Set resumes the first task, which cancels the token of the second before that one has gone
    // on. The count reaches 2 only if the second still ends normally, since an exception would
    // skip its increment.
    completion.Set();
    CHECK(first.IsDone());
    CHECK(second.IsDone());
    CHECK(ended == 2);
}

TEST_CASE("a condition that fails fails in whoever waits for it")
{
    std::string failure;
    const auto wait = [&]() -> Task<>
    {
        try
        {
            co_await Until([]() -> bool { throw std::runtime_error("no such row"); });
        }
        catch (const std::runtime_error& error)
        {
            failure = error.what();
        }
    };
    const Task<> task = wait();
    Engine::Step(0);
    CHECK(failure == "no such row");
    CHECK(task.IsDone());
}
