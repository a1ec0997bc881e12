/*
 * Checks random numbers for bounds and even spread, and that the same seed gives the same
 * sequence; the fixed seed also makes the draws repeatable from run to run.
 */
#include "engine/base/Random.h"

#include <doctest/doctest.h>

TEST_CASE("chance keeps to its bounds, reaches all of them and can be repeated")
{
    Random::Seed(7);
    std::array<int, 6> hits{};
    // The upper bound is left out, so -3 to 3 gives six values with about 10,000 hits each. A 3
    // would become index 6, where at() throws.
    for (int i = 0; i < 60'000; ++i)
        ++hits.at(static_cast<std::size_t>(Random::Int(-3, 3) + 3));
    for (int count : hits)
        CHECK(std::abs(count - 10'000) < 500);
    // Equal bounds are allowed and give that very number.
    CHECK(Random::Int(4, 4) == 4);
    CHECK(Random::Int(INT32_MIN, INT32_MAX) < INT32_MAX);

    float least = 1;
    float most = 0;
    for (int i = 0; i < 10'000; ++i)
    {
        const float value = Random::Float();
        least = std::min(least, value);
        most = std::max(most, value);
    }
    CHECK(least >= 0);
    CHECK(least < 0.01f);
    CHECK(most > 0.99f);
    CHECK(most <= 1);

    Random::Seed(7);
    RandomGenerator own(7);
    for (int i = 0; i < 10; ++i)
        CHECK(own.Int(0, 1'000'000) == Random::Int(0, 1'000'000));
}
