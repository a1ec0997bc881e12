#pragma once

#include <cassert>
#include <cstdint>

namespace engine
{

/// Chance that can be repeated: the same seed gives the same numbers. A copy goes on by itself from where it was made.
class RandomGenerator
{
public:
    explicit RandomGenerator(std::uint64_t seed) : _state(seed) {}

    /// From `from` up to but not including `to`; `from` when there is nothing between them.
    int Int(int from, int to)
    {
        if (to <= from)
            return from;
        const auto range = static_cast<std::uint64_t>(std::int64_t(to) - from);
        return static_cast<int>(from +
                                static_cast<std::int64_t>((static_cast<unsigned __int128>(Next()) * range) >> 64));
    }

    /// From 0 to 1, both included.
    float Float() { return static_cast<float>(Next() >> 40) / 0xFFFFFF; }
    float Float(float from, float to) { return from + (to - from) * Float(); }

    template<class List>
    auto& Pick(List& list)
    {
        assert(!list.empty());
        return list[static_cast<std::size_t>(Int(0, static_cast<int>(list.size())))];
    }

private:
    std::uint64_t Next()
    {
        std::uint64_t mixed = _state += 0x9E3779B97F4A7C15;
        mixed = (mixed ^ (mixed >> 30)) * 0xBF58476D1CE4E5B9;
        mixed = (mixed ^ (mixed >> 27)) * 0x94D049BB133111EB;
        return mixed ^ (mixed >> 31);
    }

    std::uint64_t _state;
};

/// The generator that the whole app shares, on the main thread. Tests seed it.
class Random
{
public:
    static void Seed(std::uint64_t seed) { Shared() = RandomGenerator(seed); }

    static int Int(int from, int to) { return Shared().Int(from, to); }
    static float Float() { return Shared().Float(); }
    static float Float(float from, float to) { return Shared().Float(from, to); }
    template<class List>
    static auto& Pick(List& list)
    {
        return Shared().Pick(list);
    }

private:
    /// Begins with a seed from the clock.
    static RandomGenerator& Shared();
};

} // namespace engine
