#pragma once

#include <condition_variable>
#include <future>
#include <thread>

namespace server
{

/// A thread that does one thing at a time for any other.
class OwnThread
{
public:
    ~OwnThread()
    {
        Run([this] { _ended = true; });
        _thread.join();
    }

    /// Waits for the function's result, and throws what it throws.
    template<class Function>
    std::invoke_result_t<Function> Run(Function function)
    {
        const auto task = std::make_shared<std::packaged_task<decltype(function())()>>(std::move(function));
        auto result = task->get_future();
        {
            const std::lock_guard lock(_mutex);
            _waiting.push_back([task] { (*task)(); });
        }
        _asked.notify_one();
        return result.get();
    }

private:
    void Work()
    {
        while (!_ended)
        {
            std::unique_lock lock(_mutex);
            _asked.wait(lock, [this] { return !_waiting.empty(); });
            const auto jobs = std::exchange(_waiting, {});
            lock.unlock();
            for (const auto& job : jobs)
                job();
        }
    }

    std::mutex _mutex;
    std::condition_variable _asked;
    std::vector<std::function<void()>> _waiting;
    bool _ended = false;
    std::thread _thread{[this] { Work(); }};
};

} // namespace server
