/*
 * Finds level rows by experience or by number, on the footing that ids run from 1 without gaps and
 * in rising order.
 */
#include "masterdata/tables/UserLevel.h"

#include "masterdata/Rows.h"

const DTOUserLevel* UserLevelMasterAccessor::GetByExp(int exp)
{
    // With totals of 0, 100 and 250, an exp of 120 gives the second row.
    return LastWhere(All(), [exp](const DTOUserLevel& level) { return level.totalExperience <= exp; });
}

const DTOUserLevel* UserLevelMasterAccessor::GetByLevel(int level)
{
    const auto& levels = All();
    if (level <= static_cast<int>(levels.size()))
        return Find(level);
    if (levels.empty())
        throw MissingRow(FilePath, level);
    return &levels.back();
}

const DTOUserLevel* UserLevelMasterAccessor::GetMaxLevel()
{
    return Find(static_cast<int>(All().size()));
}
