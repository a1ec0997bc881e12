/*
 * Holds the suspended frame waits and resumes their coroutines, one by one when ready or
 * cancelled, or all together at shutdown. A resumed coroutine first runs await_resume, which
 * decides whether it goes on or throws Cancelled.
 */
#include "engine/base/Wait.h"

namespace engine
{

namespace
{
// A wait that went on leaves a gap; the gaps close at the end of the round.
std::vector<FrameWait*> waiting;
bool shuttingDown = false;
} // namespace

void FrameWait::await_suspend(std::coroutine_handle<> coroutine)
{
    _coroutine = coroutine;
    waiting.push_back(this);
}

void FrameWait::await_resume() const
{
    if (shuttingDown)
        throw Cancelled();
    _token.ThrowIfCancelled();
}

void FrameWait::ResumeReady()
{
    // Waits that begin during the loop land behind this count, so they are not tested now, and the
    // erase below leaves them in place.
    const std::size_t count = waiting.size();
    std::size_t kept = 0;
    for (std::size_t i = 0; i < count; ++i)
    {
        FrameWait* wait = waiting[i];
        if (wait->_token.IsCancelled() || wait->IsReady())
            wait->_coroutine.resume();
        else
            waiting[kept++] = wait;
    }
    waiting.erase(waiting.begin() + static_cast<std::ptrdiff_t>(kept),
                  waiting.begin() + static_cast<std::ptrdiff_t>(count));
}

void FrameWait::CancelAll()
{
    shuttingDown = true;
    while (!waiting.empty())
    {
        // A resumed coroutine may wait again, which appends to the emptied list; the outer loop
        // then takes those too.
        const auto round = std::exchange(waiting, {});
        for (FrameWait* wait : round)
            wait->_coroutine.resume();
    }
    shuttingDown = false;
}

CancelSource CallLater(double seconds, TimeKind kind, std::function<void()> call)
{
    CancelSource source;
    // Captures would die with the lambda after this statement; parameters live in the coroutine's
    // frame.
    [](double seconds, TimeKind kind, std::function<void()> call, CancelToken token) -> Task<>
    {
        co_await Delay(seconds, kind, token);
        call();
    }(seconds, kind, std::move(call), source.Token())
                                                                                            .Forget();
    return source;
}

} // namespace engine
