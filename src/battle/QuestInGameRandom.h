#pragma once

#include "engine/base/Random.h"

#include <algorithm>
#include <limits>
#include <stdexcept>
#include <vector>

/// A source of chance in a battle. It has a generator of its own, so that nothing else in the app moves its sequence.
class QuestInGameRandom
{
public:
    /// Seeded from the app's shared generator, which begins with the clock.
    QuestInGameRandom() : QuestInGameRandom(engine::Random::Int(0, std::numeric_limits<int>::max())) {}
    explicit QuestInGameRandom(int seed) : _generator(static_cast<std::uint64_t>(seed)) {}
    virtual ~QuestInGameRandom() = default;

    /// Without `max` itself.
    virtual int Range(int min, int max) { return _generator.Int(min, max); }
    /// With both ends.
    virtual float Range(float min, float max) { return _generator.Float(min, max); }

    float Range01() { return Range(0.0f, 1.0f); }

    /// True in `lot` of a hundred cases.
    bool Lot100(int lot) { return Range(1, 101) <= lot; }

    /// Throws a std::runtime_error for an empty list.
    template<class T>
    const T& GetRandom(const std::vector<T>& list)
    {
        if (list.empty())
            throw std::runtime_error("nothing to choose from");
        return list[Range(0, static_cast<int>(list.size()))];
    }

    /// Orders by a key drawn for each; equal keys keep their order.
    template<class T>
    void Shuffle(std::vector<T>& list)
    {
        std::vector<std::pair<int, T>> keyed;
        for (T& one : list)
            keyed.emplace_back(Range(0, std::numeric_limits<int>::max()), std::move(one));
        std::ranges::stable_sort(keyed, {}, &std::pair<int, T>::first);
        for (std::size_t i = 0; i < list.size(); i++)
            list[i] = std::move(keyed[i].second);
    }

private:
    engine::RandomGenerator _generator;
};
