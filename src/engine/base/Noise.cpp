#include "engine/base/Noise.h"

#include "engine/base/Random.h"

#include <numbers>

namespace engine
{

namespace
{

/// The height at (x, y) of a slope through a corner of the grid, whose direction depends on the corner alone.
float Slope(float cornerX, float cornerY, float x, float y)
{
    const auto seed = static_cast<std::uint64_t>(std::llround(cornerX) * 0x1F1F1F1F + std::llround(cornerY));
    const float angle = RandomGenerator(seed).Float(0, 2 * std::numbers::pi_v<float>);
    return std::cos(angle) * (x - cornerX) + std::sin(angle) * (y - cornerY);
}

float Smooth(float t)
{
    return t * t * t * (t * (t * 6 - 15) + 10);
}

} // namespace

float PerlinNoise(float x, float y)
{
    const float left = std::floor(x);
    const float low = std::floor(y);
    const auto row = [&](float at)
    { return std::lerp(Slope(left, at, x, y), Slope(left + 1, at, x, y), Smooth(x - left)); };
    const float height = std::lerp(row(low), row(low + 1), Smooth(y - low));
    return std::clamp(0.5f + height / std::numbers::sqrt2_v<float>, 0.f, 1.f);
}

} // namespace engine
