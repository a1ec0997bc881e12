#pragma once

#include "engine/base/Task.h"

#include <type_traits>

namespace engine
{

/// Hands a function to the main thread, which runs it in its next step. The one way back from other threads.
void PostToMain(std::function<void()> call, std::source_location from = std::source_location::current());

/// Runs what was posted; the engine's step calls it.
void RunPosted();

/// Blocks until something was posted or the time is over. For programs that step a clock of their own and would
/// otherwise spin while another thread works.
void WaitForPost(double seconds);

/// Runs the function on a worker thread. It may not touch anything that the main thread also uses.
void RunOnWorker(std::function<void()> call);

/// Waits until no worker runs and nothing posted is left.
void FinishWorkers();

/// Says, while it lives, that the main thread waits for something outside: a worker, the network. Programs that step a
/// clock of their own wait for it, or let theirs run no faster than the real one.
class OutsideWork
{
public:
    OutsideWork() { ++_count; }
    ~OutsideWork() { --_count; }
    OutsideWork(const OutsideWork&) = delete;
    OutsideWork& operator=(const OutsideWork&) = delete;

    static bool IsGoingOn() { return _count > 0; }
    /// Blocks until each of them has posted its result, which the next step takes, or the time is over.
    static void WaitForAll(double seconds);

private:
    inline static int _count = 0;
};

/// auto rows = co_await OnWorker([text] { return Parse(text); });
/// The function runs on a worker thread; its result or failure comes back to the main thread.
template<class Function>
Task<std::invoke_result_t<Function>> OnWorker(Function function)
{
    using Result = std::invoke_result_t<Function>;

    struct Wait
    {
        Function& function;
        std::optional<std::conditional_t<std::is_void_v<Result>, std::monostate, Result>> result = {};
        std::exception_ptr failure = {};

        bool await_ready() const { return false; }
        void await_suspend(std::coroutine_handle<> coroutine)
        {
            RunOnWorker(
                [this, coroutine]
                {
                    try
                    {
                        if constexpr (std::is_void_v<Result>)
                            function();
                        else
                            result.emplace(function());
                    }
                    catch (...)
                    {
                        failure = std::current_exception();
                    }
                    PostToMain(coroutine);
                });
        }
        Result await_resume()
        {
            if (failure)
                std::rethrow_exception(failure);
            if constexpr (!std::is_void_v<Result>)
                return std::move(*result);
        }
    };
    const OutsideWork work;
    co_return co_await Wait{function};
}

} // namespace engine
