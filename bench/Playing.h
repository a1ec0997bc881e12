#pragma once

// Figures of a game that is running.

#include "engine/base/Engine.h"
#include "engine/base/Node.h"

#include <fstream>
#include <malloc.h>
#include <unistd.h>

using Time = std::chrono::steady_clock;

inline double MillisecondsSince(Time::time_point start)
{
    return std::chrono::duration<double, std::milli>(Time::now() - start).count();
}

/// The middle one of many, since others use the machine too.
inline double MeasureFrame()
{
    std::vector<double> times(600);
    for (double& time : times)
    {
        const auto start = Time::now();
        Engine::Step(1 / 60.0f);
        time = MillisecondsSince(start);
    }
    std::ranges::nth_element(times, times.begin() + times.size() / 2);
    return times[times.size() / 2];
}

inline double MegabytesInUse()
{
    malloc_trim(0); // what is free but kept for later is no growth
    long pages = 0;
    std::ifstream("/proc/self/statm") >> pages >> pages;
    return static_cast<double>(pages) * static_cast<double>(sysconf(_SC_PAGESIZE)) / 1e6;
}

inline int CountNodes(const Node& node)
{
    int count = 1;
    for (const Node* child : node.Children())
        count += CountNodes(*child);
    return count;
}
