/*
 * Finds an evolution step by rarity and step together, and throws with both numbers when no row
 * matches, so the result needs no null check.
 */
#include "masterdata/tables/CardEvolve.h"

#include "masterdata/Rows.h"

const DTOCardEvolve& CardEvolveMasterAccessor::RequireStep(int rarity, int evolve)
{
    const auto isWanted = [&](const DTOCardEvolve& row) { return row.rarity == rarity && row.evolve == evolve; };
    if (const DTOCardEvolve* row = FirstWhere(All(), isWanted))
        return *row;
    throw MissingRow(FilePath, fmt::format("for rarity {}, step {}", rarity, evolve));
}
