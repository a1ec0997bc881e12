#include "world/pack/Parallel.h"

#include <atomic>
#include <exception>
#include <mutex>
#include <thread>

namespace pack
{

void ForEach(std::size_t count, const std::function<void(std::size_t)>& call)
{
    std::atomic<std::size_t> next = 0;
    std::exception_ptr failure;
    std::mutex mutex;
    const auto work = [&]
    {
        for (std::size_t i; (i = next++) < count;)
        {
            try
            {
                call(i);
            }
            catch (...)
            {
                const std::lock_guard lock(mutex);
                if (!failure)
                    failure = std::current_exception();
            }
        }
    };
    std::vector<std::thread> threads;
    const std::size_t helpers = std::min<std::size_t>(count, std::thread::hardware_concurrency());
    for (std::size_t i = 1; i < helpers; ++i)
        threads.emplace_back(work);
    work();
    for (std::thread& thread : threads)
        thread.join();
    if (failure)
        std::rethrow_exception(failure);
}

} // namespace pack
