#pragma once

#include "masterdata/BaseMasterDataAccessor.h"
#include "masterdata/Rows.h"

/// A level, which is its id. The levels count from 1 without gaps.
struct BaseDTOLevel : BaseDto
{
    int totalExperience = 0; // from which the level is reached
    FIELDS(BaseDto, totalExperience)
};

template<class TDto, TablePath Path>
class LevelMasterAccessor : public BaseMasterDataAccessor<TDto, Path>
{
public:
    /// The level that is reached with so much experience; null below the first.
    const TDto* GetByExp(int exp)
    {
        return LastWhere(this->All(), [exp](const TDto& level) { return level.totalExperience <= exp; });
    }

    /// The last level for every level beyond it; null when the table has no such level.
    const TDto* GetByLevel(int level) { return IsMaxLevel(level) ? &GetMaxLevel() : this->Find(level); }

    bool IsMaxLevel(int level) { return level >= static_cast<int>(this->All().size()); }

    /// Throws a std::runtime_error when the table is empty.
    const TDto& GetMaxLevel()
    {
        if (this->All().empty())
            throw MissingRow(Path, 1);
        return this->All().back();
    }

    /// The lowest level from 2 on that needs more experience, and how much. Once the last level is reached: the one
    /// after it, and what the last one needed.
    std::pair<int, int> GetNextLevelAndNextExp(int totalExp)
    {
        const int last = GetMaxLevel().id;
        for (int level = 2;; level++)
        {
            const int needed = this->Require(level).totalExperience;
            if (needed > totalExp)
                return {level, needed};
            if (level >= last)
                return {level + 1, needed};
        }
    }
    int GetNextLevel(int totalExp) { return GetNextLevelAndNextExp(totalExp).first; }
    int GetCurrentLevel(int totalExp) { return GetNextLevel(totalExp) - 1; }

    /// How far it is to the next level, from 0 to 1; full at the last level.
    float ConvertExpToCurrentGaugeValue(int exp)
    {
        const auto [next, needed] = GetNextLevelAndNextExp(exp);
        const int reached = this->Require(next - 1).totalExperience;
        return needed > reached ? static_cast<float>(exp - reached) / static_cast<float>(needed - reached) : 1.f;
    }
};
