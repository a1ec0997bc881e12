#include "engine/base/Task.h"

#include "engine/base/Log.h"

namespace engine
{

namespace
{

void Report(const std::exception_ptr& failure)
{
    try
    {
        std::rethrow_exception(failure);
    }
    catch (const Cancelled&)
    {
    }
    catch (const std::exception& error)
    {
        LogException("a task failed: {}", error.what());
    }
    catch (...)
    {
        LogException("a task failed");
    }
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
        if (_last == &waiter)
            _last = before;
        return true;
    }
    return false;
}

bool PromiseBase::Drop()
{
    if (--_references > 0)
        return false;
    if (_failure && !_seen)
        Report(_failure);
    return true;
}

Task<> WhenAll(std::vector<Task<>> tasks)
{
    std::exception_ptr failure;
    for (Task<>& task : tasks)
    {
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
