/*
 * Judges a gacha by its first group alone: memberIds of "3|5" split into two parts, so the answer
 * is true.
 */
#include "masterdata/tables/GachaSelectiongroup.h"

#include "masterdata/Cells.h"

bool GachaSelectiongroupMasterAccessor::IsGroup(int gachaId)
{
    const auto& groups = All(gachaId);
    if (groups.empty())
        throw MissingRow(KeyedTableName(FilePath, std::array{gachaId}), 1);
    return Cells::Split(groups.front().memberIds, '|').size() > 1;
}
