#pragma once

#include <array>

/// How the values of cards and accessories rise with their level. The levels up to the highest are cut into five equal
/// ranges, and each range brings its part of the way from the least values to the most.
struct StatusGrowth
{
    struct Status
    {
        int hp = 0;
        int attack = 0;
        int defense = 0;
        int total = 0;

        /// Sums the three values; the total stays 0.
        friend Status operator+(const Status& a, const Status& b)
        {
            return {a.hp + b.hp, a.attack + b.attack, a.defense + b.defense};
        }
        friend Status operator-(const Status& a, const Status& b)
        {
            return {a.hp - b.hp, a.attack - b.attack, a.defense - b.defense};
        }
        Status WithTotal() const { return {hp, attack, defense, hp + attack + defense}; }
    };

    std::array<int, 5> ranges; // percent
    int maxLevel;

    Status At(int level, const Status& min, const Status& max) const;

private:
    float PercentAt(int level) const;
};
