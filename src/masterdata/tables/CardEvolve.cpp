#include "masterdata/tables/CardEvolve.h"

#include "masterdata/Cells.h"
#include "masterdata/Rows.h"

const DTOCardEvolve& CardEvolveMasterAccessor::RequireStep(int rarity, int evolve)
{
    for (const DTOCardEvolve& row : All())
        if (row.rarity == rarity && row.evolve == evolve)
            return row;
    throw MissingRow(FilePath, fmt::format("for rarity {}, step {}", rarity, evolve));
}
