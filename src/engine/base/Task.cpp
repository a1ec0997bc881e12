/*
 * Carries a task's failure from where it was thrown to whoever waits for the task, or to the log
 * when nobody has looked at it. Rethrow notes the failure and its origin just before throwing; if
 * the waiting task lets it out, unhandled_exception finds that note and keeps the first origin.
 */
#include "engine/base/Task.h"

#include "engine/base/Guarded.h"

namespace engine
{

namespace
{

/// The failure that was last handed to a waiting task, and the task in which it began.
struct
{
    std::exception_ptr failure;
    std::source_location origin;
} passedOn;

std::string NameOf(const std::source_location& task)
{
    return "the task at " + Describe(task);
}

} // namespace

bool WaiterList::Remove(Waiter& waiter)
{
    Waiter* before = nullptr;
    for (Waiter* at = _first; at; before = std::exchange(at, at->next))
    {
        if (at != &waiter)
            continue;
        (before ? before->next : _first) = waiter.next;
        // Add appends behind _last, so it must not go on pointing at the removed waiter.
        if (_last == &waiter)
            _last = before;
        return true;
    }
    return false;
}

void PromiseBase::unhandled_exception(std::source_location task) noexcept
{
    _failure = std::current_exception();
    // The same exception pointer means that the failure was passed on, not new. Taking the note
    // also lets go of the exception.
    _failedIn = std::exchange(passedOn.failure, {}) == _failure ? passedOn.origin : task;
    try
    {
        throw;
    }
    catch (const ObjectGone&)
    {
        // Said here and once: whoever waits for this task sees an ordinary cancellation.
        LogEnd(NameOf(task), std::exchange(_failure, std::make_exception_ptr(Cancelled())));
    }
    catch (...)
    {
    }
}

void PromiseBase::Rethrow() const
{
    passedOn = {_failure, _failedIn};
    std::rethrow_exception(_failure);
}

bool PromiseBase::Drop()
{
    if (--_references > 0)
        return false;
    if (_failure && !_seen)
        LogEnd(NameOf(_failedIn), _failure);
    return true;
}

Task<> WhenAll(std::vector<Task<>> tasks)
{
    std::exception_ptr failure;
    for (Task<>& task : tasks)
    {
        // The tasks are running already, so waiting in turn holds none of them up, and a failure
        // does not stop the waiting for the rest.
        try
        {
            co_await std::move(task);
        }
        catch (...)
        {
            if (!failure)
                failure = std::current_exception();
        }
    }
    if (failure)
        std::rethrow_exception(failure);
}

} // namespace engine
