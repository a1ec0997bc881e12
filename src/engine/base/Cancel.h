#pragma once

#include <exception>
#include <functional>
#include <memory>
#include <vector>

namespace engine
{

/// Thrown in whoever waits on something that was cancelled. A task that ends with it ended quietly, not with a fault.
struct Cancelled : std::exception
{
    const char* what() const noexcept override { return "cancelled"; }
};

/// Tells a task that its result is no longer wanted. An empty token is never cancelled.
class CancelToken
{
public:
    CancelToken() = default;

    bool IsCancelled() const { return _state && _state->cancelled; }
    void ThrowIfCancelled() const
    {
        if (IsCancelled())
            throw Cancelled();
    }

    /// Runs the callback when the token is cancelled, at once if it already is. The result takes it back by its end.
    class [[nodiscard]] Registration;
    Registration OnCancel(std::function<void()> callback) const;

private:
    friend class CancelSource;
    struct State
    {
        bool cancelled = false;
        int nextId = 0;
        std::vector<std::pair<int, std::function<void()>>> callbacks;
    };
    std::shared_ptr<State> _state;
};

class CancelToken::Registration
{
public:
    Registration() = default;
    Registration(std::weak_ptr<State> state, int id) : _state(std::move(state)), _id(id) {}
    Registration(Registration&& other) noexcept : _state(std::exchange(other._state, {})), _id(other._id) {}
    Registration& operator=(Registration&& other) noexcept
    {
        std::swap(_state, other._state);
        std::swap(_id, other._id);
        return *this;
    }
    ~Registration();

private:
    std::weak_ptr<State> _state;
    int _id = 0;
};

/// Hands out tokens and cancels them all. One that is made from tokens is cancelled with any of them.
class CancelSource
{
public:
    CancelSource() : _state(std::make_shared<CancelToken::State>()) {}
    CancelSource(std::initializer_list<CancelToken> tokens);

    CancelToken Token() const;
    bool IsCancelled() const { return _state->cancelled; }
    void Cancel();

private:
    std::shared_ptr<CancelToken::State> _state;
    std::vector<CancelToken::Registration> _links;
};

} // namespace engine
