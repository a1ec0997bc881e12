#pragma once

#include <algorithm>
#include <cmath>
#include <cstdint>
#include <limits>

// Whole numbers stop at their ends instead of wrapping around, whatever the tables hold.

inline int Saturated(std::int64_t value)
{
    return static_cast<int>(
        std::clamp<std::int64_t>(value, -std::numeric_limits<int>::max(), std::numeric_limits<int>::max()));
}

inline int Sum(int a, int b)
{
    return Saturated(std::int64_t(a) + b);
}

inline int Difference(int a, int b)
{
    return Saturated(std::int64_t(a) - b);
}

inline int Floor(float value)
{
    return std::isnan(value) ? 0 : Saturated(static_cast<std::int64_t>(std::floor(std::clamp(value, -1e10f, 1e10f))));
}

/// 30 percent are 0.3.
inline float Rate(int percent)
{
    return static_cast<float>(percent) / 100;
}
