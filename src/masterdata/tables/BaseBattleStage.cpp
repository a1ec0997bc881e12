/*
 * Turns the enemy column into lists of phase ids keyed by position: "11:12|21" gives 0 → 11, 12
 * and 1 → 21.
 */
#include "masterdata/tables/BaseBattleStage.h"

#include "masterdata/Cells.h"

std::map<int, std::vector<int>> BaseBattleStage::ConvertEnemyIds() const
{
    std::map<int, std::vector<int>> enemies;
    for (const std::string_view phases : Cells::Split(enemyId, '|'))
        enemies.emplace(static_cast<int>(enemies.size()), Cells::Ints(phases, ':'));
    return enemies;
}
