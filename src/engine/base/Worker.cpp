/*
 * Runs functions on a pool of threads and takes calls back to the main thread. RunOnWorker queues
 * into Workers, whose threads take calls in order of arrival; PostToMain queues into Posted, which
 * RunPosted empties. Each queue has its own mutex, released before a queued call runs, so a call
 * may itself post or queue more.
 */
#include "engine/base/Worker.h"

#include "engine/base/Guarded.h"

#include <condition_variable>
#include <deque>
#include <mutex>
#include <thread>

namespace engine
{

namespace
{

struct Posted
{
    struct Call
    {
        std::function<void()> call;
        std::source_location from;
    };

    std::mutex mutex;
    std::condition_variable arrived;
    std::vector<Call> calls;
};

Posted& GetPosted()
{
    static Posted posted;
    return posted;
}

class Workers
{
public:
    Workers()
    {
        // hardware_concurrency may return 0 when the number is unknown.
        const unsigned count = std::max(2u, std::thread::hardware_concurrency());
        for (unsigned i = 0; i < count; ++i)
            _threads.emplace_back([this](std::stop_token stop) { Run(stop); });
    }

    void Add(std::function<void()> call)
    {
        const std::scoped_lock lock(_mutex);
        _calls.push_back(std::move(call));
        _changed.notify_one();
    }

    void WaitUntilIdle()
    {
        std::unique_lock lock(_mutex);
        _idle.wait(lock, [this] { return _calls.empty() && _running == 0; });
    }

private:
    void Run(std::stop_token stop)
    {
        std::unique_lock lock(_mutex);
        // After a stop request this still returns true while calls are left, so a thread ends only
        // once it finds the queue empty.
        while (_changed.wait(lock, stop, [this] { return !_calls.empty(); }))
        {
            const auto call = std::move(_calls.front());
            _calls.pop_front();
            // Counted under the same lock as the removal, so WaitUntilIdle cannot see an empty
            // queue while a call that was just taken goes unnoticed.
            ++_running;
            lock.unlock();
            call();
            lock.lock();
            if (--_running == 0 && _calls.empty())
                _idle.notify_all();
        }
    }

    std::mutex _mutex;
    std::condition_variable_any _changed;
    std::condition_variable _idle;
    std::deque<std::function<void()>> _calls;
    int _running = 0;
    // Must stay the last member: it is destroyed first, and its jthreads request the stop and join
    // while the mutex, conditions and queue still exist.
    std::vector<std::jthread> _threads;
};

Workers& GetWorkers()
{
    GetPosted(); // workers post to it until they end, so it has to outlive them
    static Workers workers;
    return workers;
}

} // namespace

void PostToMain(std::function<void()> call, std::source_location from)
{
    Posted& posted = GetPosted();
    const std::scoped_lock lock(posted.mutex);
    posted.calls.push_back({std::move(call), from});
    posted.arrived.notify_one();
}

void RunPosted()
{
    Posted& posted = GetPosted();
    std::vector<Posted::Call> calls;
    {
        const std::scoped_lock lock(posted.mutex);
        if (posted.calls.empty())
            return;
        // Taking the whole list lets the calls run without the lock. What they post in turn waits
        // for the next RunPosted.
        calls.swap(posted.calls);
    }
    for (const auto& [call, from] : calls)
        Guarded([&] { return "the call posted at " + Describe(from); }, call);
}

void WaitForPost(double seconds)
{
    Posted& posted = GetPosted();
    std::unique_lock lock(posted.mutex);
    posted.arrived.wait_for(lock, std::chrono::duration<double>(seconds), [&] { return !posted.calls.empty(); });
}

void OutsideWork::WaitForAll(double seconds)
{
    Posted& posted = GetPosted();
    std::unique_lock lock(posted.mutex);
    // With no OutsideWork alive the count is 0 and this returns at once.
    posted.arrived.wait_for(lock, std::chrono::duration<double>(seconds),
                            [&] { return std::ssize(posted.calls) >= _count; });
}

void RunOnWorker(std::function<void()> call)
{
    GetWorkers().Add(std::move(call));
}

void FinishWorkers()
{
    for (;;)
    {
        // Workers come first, since a running one may still post. Posted calls may in turn start
        // new work, so after running them the loop waits for the workers again.
        GetWorkers().WaitUntilIdle();
        Posted& posted = GetPosted();
        {
            const std::scoped_lock lock(posted.mutex);
            if (posted.calls.empty())
                return;
        }
        RunPosted();
    }
}

} // namespace engine
