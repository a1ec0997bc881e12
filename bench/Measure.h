#pragma once

#include <chrono>
#include <ctime>
#include <fmt/format.h>

/// The processor time of the calling thread, which other programs on the machine do not lengthen.
inline double ThreadMilliseconds()
{
    timespec time{};
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    return static_cast<double>(time.tv_sec) * 1e3 + static_cast<double>(time.tv_nsec) / 1e6;
}

/// Runs both in turns, because other programs use the machine too, and prints the medians and their ratio. What a run
/// returns is destroyed outside the measured time.
template<class Ours, class Plain>
void Compare(const char* what, int runs, double limit, Ours ours, Plain plain)
{
    const auto milliseconds = [](auto& work)
    {
        const auto start = std::chrono::steady_clock::now();
        const auto elapsed = [start]
        { return std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - start).count(); };
        if constexpr (std::is_void_v<decltype(work())>)
        {
            work();
            return elapsed();
        }
        else
        {
            [[maybe_unused]] const auto result = work(); // lives until the time is taken
            return elapsed();
        }
    };
    std::vector<double> ourTimes;
    std::vector<double> plainTimes;
    for (int i = 0; i < runs; i++)
    {
        plainTimes.push_back(milliseconds(plain));
        ourTimes.push_back(milliseconds(ours));
    }
    const auto median = [](std::vector<double>& times)
    {
        std::ranges::sort(times);
        return times[times.size() / 2];
    };
    const double our = median(ourTimes);
    const double least = median(plainTimes);
    fmt::print("{}: {:.2f} ms, at least {:.2f} ms; ratio {:.2f} (at most {})\n", what, our, least, our / least, limit);
}
