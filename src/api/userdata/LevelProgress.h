#pragma once

#include <algorithm>

/// The level of a card or an accessory as its gauge shows it; full at the limit.
struct LevelProgress
{
    int level = 0;
    int exp = 0;     // gained within the level
    int needExp = 0; // that the level needs in all
    int nextLevel = 0;
    int maxLevel = 0;

    /// `levels` is a LevelMasterAccessor. Throws a std::runtime_error for a level that it lacks.
    template<class Levels>
    static LevelProgress At(Levels& levels, int level, int experience, int maxLevel)
    {
        const auto total = [&](int of) { return levels.Require(of).totalExperience; };
        if (level == maxLevel)
        {
            const int span = total(level) - total(level - 1);
            return {level, span, span, level, maxLevel};
        }
        const int next = std::min(level + 1, levels.GetMaxLevel().id);
        return {level, experience - total(level), total(next) - total(level), next, maxLevel};
    }

    /// With no limit but the end of the table.
    template<class Levels>
    static LevelProgress OfTotal(Levels& levels, int experience)
    {
        const auto* reached = levels.GetByExp(experience);
        return At(levels, reached ? reached->id : 1, experience, levels.GetMaxLevel().id);
    }
};
