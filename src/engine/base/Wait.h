#pragma once

#include "engine/base/Clock.h"
#include "engine/base/Task.h"

namespace engine
{

/// A wait that is tested once per frame. Those that are ready go on in the order in which they began to wait.
class FrameWait
{
public:
    explicit FrameWait(CancelToken token) : _token(std::move(token)) {}

    bool await_ready() const
    {
        _token.ThrowIfCancelled();
        return false;
    }
    void await_suspend(std::coroutine_handle<> coroutine);
    void await_resume() const;

    /// Goes on with all that are ready; the engine's step calls it. A wait that begins meanwhile has its turn in the
    /// next frame.
    static void ResumeReady();

    /// Ends every wait by cancellation, when the engine shuts down.
    static void CancelAll();

protected:
    ~FrameWait() = default;
    virtual bool IsReady() = 0;

private:
    CancelToken _token;
    std::coroutine_handle<> _coroutine;
};

class FramesPassed final : public FrameWait
{
public:
    FramesPassed(int frames, CancelToken token) : FrameWait(std::move(token)), _left(frames) {}

private:
    bool IsReady() override { return --_left <= 0; }
    int _left;
};

class TimePassed final : public FrameWait
{
public:
    TimePassed(double seconds, TimeKind kind, CancelToken token)
        : FrameWait(std::move(token)), _until(Clock::Now(kind) + seconds), _kind(kind)
    {
    }

private:
    // Sixty steps of a sixtieth must make a second, whatever the rounding says.
    bool IsReady() override { return Clock::Now(_kind) >= _until - 1e-5; }
    double _until;
    TimeKind _kind;
};

template<class Condition>
class ConditionMet final : public FrameWait
{
public:
    ConditionMet(Condition condition, CancelToken token) : FrameWait(std::move(token)), _condition(std::move(condition))
    {
    }

    /// A condition that fails does so in whoever waits for it.
    void await_resume() const
    {
        FrameWait::await_resume();
        if (_failure)
            std::rethrow_exception(_failure);
    }

private:
    bool IsReady() override
    {
        try
        {
            return _condition();
        }
        catch (...)
        {
            _failure = std::current_exception();
            return true;
        }
    }
    Condition _condition;
    std::exception_ptr _failure;
};

/// co_await NextFrame();
inline FramesPassed NextFrame(CancelToken token = {})
{
    return {1, std::move(token)};
}

inline FramesPassed Frames(int count, CancelToken token = {})
{
    return {count, std::move(token)};
}

/// co_await Delay(0.2); in game time, which runs with the time scale, unless said otherwise.
inline TimePassed Delay(double seconds, CancelToken token = {})
{
    return {seconds, TimeKind::Game, std::move(token)};
}

inline TimePassed Delay(double seconds, TimeKind kind, CancelToken token = {})
{
    return {seconds, kind, std::move(token)};
}

/// co_await Until([&] { return popup->IsClosed(); }); tested once per frame, for the first time in the next one.
template<class Condition>
ConditionMet<Condition> Until(Condition condition, CancelToken token = {})
{
    return {std::move(condition), std::move(token)};
}

/// Starts the function after some time. The result calls it off.
[[nodiscard]] CancelSource CallLater(double seconds, TimeKind kind, std::function<void()> call);

} // namespace engine
