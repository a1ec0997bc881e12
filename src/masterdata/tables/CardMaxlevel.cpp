/*
 * Looks up the highest level of a rarity, either with all limits open or after a given step.
 */
#include "masterdata/tables/CardMaxlevel.h"

#include "masterdata/Rows.h"

const DTOCardMaxlevel& CardMaxlevelMasterAccessor::GetCardMaxLevelDto(int rarity)
{
    // Needs the rows of a rarity to stand by rising step, as the last one is taken as fully
    // opened.
    if (const DTOCardMaxlevel* row = LastWith(All(), &DTOCardMaxlevel::rarity, rarity))
        return *row;
    throw MissingRow(FilePath, fmt::format("for rarity {}", rarity));
}

int CardMaxlevelMasterAccessor::GetCardMaxLevel(int rarity, int exceedStep)
{
    const auto isWanted = [&](const DTOCardMaxlevel& row)
    { return row.rarity == rarity && row.exceedStep == exceedStep; };
    if (const DTOCardMaxlevel* row = FirstWhere(All(), isWanted))
        return row->value;
    throw MissingRow(FilePath, fmt::format("for rarity {} and step {}", rarity, exceedStep));
}
