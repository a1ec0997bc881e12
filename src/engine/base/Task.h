#pragma once

#include "engine/base/Cancel.h"
#include "engine/base/Object.h"

#include <coroutine>
#include <optional>
#include <source_location>

namespace engine
{

/// One coroutine that waits for something; stands in its own frame while it does.
struct Waiter
{
    std::coroutine_handle<> coroutine;
    Waiter* next = nullptr;
};

/// Who waits, in the order of asking.
class WaiterList
{
public:
    void Add(Waiter& waiter)
    {
        waiter.next = nullptr;
        *(_first ? &_last->next : &_first) = &waiter;
        _last = &waiter;
    }
    /// False when it is not on the list: its turn has come already.
    bool Remove(Waiter& waiter);
    bool IsEmpty() const { return !_first; }

    /// Takes the first one off the list; null when nobody waits.
    Waiter* Take()
    {
        Waiter* first = _first;
        if (first)
            _first = first->next;
        return first;
    }
    void ResumeAll()
    {
        WaiterList waiting = std::exchange(*this, {});
        while (Waiter* waiter = waiting.Take())
            waiter->coroutine.resume();
    }

private:
    Waiter* _first = nullptr;
    Waiter* _last = nullptr;
};

/// What every task's coroutine has, whatever it returns. Lives as long as the coroutine runs or a Task refers to it.
class PromiseBase
{
public:
    PromiseBase() = default;

    /// A coroutine that is a method of an object keeps that object's memory until it ends.
    template<class... Args>
    PromiseBase(const Object& self, Args&...) : _self(const_cast<Object*>(&self))
    {
        _self->Hold();
    }

    std::suspend_never initial_suspend() noexcept { return {}; }
    void unhandled_exception(std::source_location task = std::source_location::current()) noexcept;

    struct FinalWait
    {
        bool await_ready() noexcept { return false; }
        template<class Promise>
        void await_suspend(std::coroutine_handle<Promise> coroutine) noexcept
        {
            PromiseBase& promise = coroutine.promise();
            promise._done = true;
            if (Object* self = std::exchange(promise._self, nullptr))
                self->Release();
            promise._waiters.ResumeAll();
            if (promise.Drop())
                coroutine.destroy();
        }
        void await_resume() noexcept {}
    };
    FinalWait final_suspend() noexcept { return {}; }

    bool IsDone() const { return _done; }
    void Keep() { ++_references; }
    /// True when that was the last reference; a failure that nobody has seen goes to the log then.
    bool Drop();
    void AddWaiter(Waiter& waiter) { _waiters.Add(waiter); }

    void ThrowFailure()
    {
        _seen = true;
        if (_failure)
            Rethrow();
    }

private:
    [[noreturn]] void Rethrow() const;

    int _references = 2; // the Task and the running coroutine
    bool _done = false;
    bool _seen = false;
    Object* _self = nullptr;
    WaiterList _waiters;
    std::exception_ptr _failure;
    std::source_location _failedIn;
};

template<class T>
class Promise;

/// Work that waits. It starts at once and runs up to its first wait like a function call, on the main thread.
///
/// Awaiting it gives its result or throws its failure. A task that is dropped goes on by itself; if it fails, the log
/// says so. Parameters of tasks are values, not references, and a lambda that waits takes itself by value:
/// `[title](this auto self) -> Task<> { ... }`.
template<class T = void>
class [[nodiscard("await the task, or say Forget()")]] Task
{
public:
    using promise_type = Promise<T>;
    using Handle = std::coroutine_handle<promise_type>;

    Task() = default; // done at once: for T = void only
    explicit Task(Handle coroutine) : _coroutine(coroutine) {}
    Task(const Task& other) : _coroutine(other._coroutine)
    {
        if (_coroutine)
            _coroutine.promise().Keep();
    }
    Task(Task&& other) noexcept : _coroutine(std::exchange(other._coroutine, {})) {}
    Task& operator=(Task other) noexcept
    {
        std::swap(_coroutine, other._coroutine);
        return *this;
    }
    ~Task()
    {
        if (_coroutine && _coroutine.promise().Drop())
            _coroutine.destroy();
    }

    bool IsDone() const { return !_coroutine || _coroutine.promise().IsDone(); }

    /// Lets the task go on by itself.
    void Forget() const {}

    struct Wait : Waiter
    {
        Task task;
        bool mayMove;

        bool await_ready() const { return task.IsDone(); }
        void await_suspend(std::coroutine_handle<> waiting)
        {
            this->coroutine = waiting;
            task._coroutine.promise().AddWaiter(*this);
        }
        T await_resume()
        {
            if constexpr (std::is_void_v<T>)
            {
                if (task._coroutine)
                    task._coroutine.promise().ThrowFailure();
            }
            else
            {
                assert(task._coroutine);
                task._coroutine.promise().ThrowFailure();
                if constexpr (std::is_copy_constructible_v<T>)
                {
                    if (!mayMove)
                        return *task._coroutine.promise().value;
                }
                return std::move(*task._coroutine.promise().value);
            }
        }
    };

    /// A task may be awaited by several; each gets its own copy of the result.
    Wait operator co_await() const& { return {{}, *this, false}; }
    Wait operator co_await() && { return {{}, std::move(*this), true}; }

private:
    Handle _coroutine;
};

template<class T>
class Promise : public PromiseBase
{
public:
    using PromiseBase::PromiseBase;
    Task<T> get_return_object() { return Task<T>(std::coroutine_handle<Promise>::from_promise(*this)); }

    template<class U = T>
    void return_value(U&& result)
    {
        value.emplace(std::forward<U>(result));
    }

    std::optional<T> value;
};

template<>
class Promise<void> : public PromiseBase
{
public:
    using PromiseBase::PromiseBase;
    Task<void> get_return_object() { return Task<void>(std::coroutine_handle<Promise>::from_promise(*this)); }
    void return_void() {}
};

/// A result that arrives from outside a coroutine: a callback, an answer, a button. Copies share it.
template<class T = void>
class Completion
{
    using Value = std::conditional_t<std::is_void_v<T>, std::monostate, T>;
    struct State
    {
        std::optional<Value> value;
        std::exception_ptr failure;
        WaiterList waiters;

        bool IsDone() const { return value || failure; }
    };

public:
    bool IsDone() const { return _state->IsDone(); }

    /// The first result counts; later ones are ignored.
    template<class... U>
    void Set(U&&... value) const
    {
        if (IsDone())
            return;
        const auto state = _state;
        state->value.emplace(std::forward<U>(value)...);
        state->waiters.ResumeAll();
    }
    void Fail(std::exception_ptr failure) const
    {
        if (IsDone())
            return;
        const auto state = _state;
        state->failure = std::move(failure);
        state->waiters.ResumeAll();
    }
    void Cancel() const { Fail(std::make_exception_ptr(Cancelled())); }

    /// Waits for the result. A cancelled token ends this wait alone.
    Task<T> Wait(CancelToken token = {}) const { return WaitFor(_state, std::move(token)); }

private:
    struct Awaiter : Waiter
    {
        std::shared_ptr<State> state;
        CancelToken token;
        CancelToken::Registration registration;
        bool cancelled = false;

        bool await_ready() const { return state->IsDone(); }
        void await_suspend(std::coroutine_handle<> waiting)
        {
            this->coroutine = waiting;
            state->waiters.Add(*this);
            registration = token.OnCancel(
                [this]
                {
                    cancelled = state->waiters.Remove(*this);
                    if (cancelled)
                        this->coroutine.resume();
                });
        }
        T await_resume()
        {
            if (cancelled)
                throw Cancelled();
            if (state->failure)
                std::rethrow_exception(state->failure);
            if constexpr (!std::is_void_v<T>)
                return *state->value;
        }
    };

    static Task<T> WaitFor(std::shared_ptr<State> state, CancelToken token)
    {
        token.ThrowIfCancelled();
        co_return co_await Awaiter{{}, std::move(state), std::move(token)};
    }

    std::shared_ptr<State> _state = std::make_shared<State>();
};

/// A number of places, given to whoever asks, in order. With one place it is a lock:
///     const auto turn = co_await _lock.Take();
class Semaphore
{
public:
    explicit Semaphore(int places = 1) : _free(places) {}

    class [[nodiscard]] Place
    {
    public:
        explicit Place(Semaphore& owner) : _owner(&owner) {}
        Place(Place&& other) noexcept : _owner(std::exchange(other._owner, nullptr)) {}
        ~Place()
        {
            if (_owner)
                _owner->GiveBack();
        }

    private:
        Semaphore* _owner;
    };

    struct Wait : Waiter
    {
        Semaphore& owner;

        bool await_ready() const { return owner._free > 0 && owner._waiters.IsEmpty(); }
        void await_suspend(std::coroutine_handle<> waiting)
        {
            this->coroutine = waiting;
            owner._waiters.Add(*this);
        }
        Place await_resume()
        {
            --owner._free;
            return Place(owner);
        }
    };
    Wait Take() { return {{}, *this}; }

private:
    void GiveBack()
    {
        ++_free;
        if (Waiter* next = _waiters.Take())
            next->coroutine.resume();
    }

    int _free;
    WaiterList _waiters;
};

/// Waits for all of them. The first failure in the list is thrown, after all have ended.
template<class T>
Task<std::vector<T>> WhenAll(std::vector<Task<T>> tasks)
{
    std::vector<T> results;
    std::exception_ptr failure;
    for (Task<T>& task : tasks)
    {
        try
        {
            results.push_back(co_await std::move(task));
        }
        catch (...)
        {
            if (!failure)
                failure = std::current_exception();
        }
    }
    if (failure)
        std::rethrow_exception(failure);
    co_return results;
}

Task<> WhenAll(std::vector<Task<>> tasks);

template<class... Tasks>
Task<> WhenAll(Task<> first, Tasks... more)
{
    return WhenAll(std::vector<Task<>>{std::move(first), std::move(more)...});
}

} // namespace engine
