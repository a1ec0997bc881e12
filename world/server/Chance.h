#pragma once

#include "engine/base/Random.h"

#include <functional>
#include <stdexcept>

namespace server
{

/// All chance of the server. A test can seed it, and a refused request uses up none of it.
class Chance : public RandomGenerator
{
public:
    using RandomGenerator::RandomGenerator;

    /// True in so many cases of a hundred.
    bool Percent(double rate) { return Fraction() * 100 < rate; }

    /// One of the list, each as likely as its weight, which is a member or a function of it. Throws std::logic_error
    /// when nothing weighs anything.
    template<class List, class Weight>
    const auto& Draw(const List& list, Weight weight)
    {
        const auto weightOf = [&](const auto& one) { return std::max<double>(std::invoke(weight, one), 0); };
        double total = 0;
        for (const auto& one : list)
            total += weightOf(one);
        const double drawn = total * Fraction();
        double passed = 0;
        for (const auto& one : list)
            if (drawn < (passed += weightOf(one)))
                return one;
        throw std::logic_error("there is nothing to draw");
    }

private:
    /// From 0 up to but not including 1.
    double Fraction()
    {
        constexpr int steps = 1 << 30;
        return static_cast<double>(Int(0, steps)) / steps;
    }
};

} // namespace server
