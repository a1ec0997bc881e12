/*
 * Looks a row up by its rarity column and turns a null result into a thrown MissingRow, so callers
 * get a reference.
 */
#include "masterdata/tables/AccessoryMaxlevel.h"

#include "masterdata/Rows.h"

const DTOAccessoryMaxlevel& AccessoryMaxlevelMasterAccessor::GetAccessoryMaxLevelDto(int rarity)
{
    if (const DTOAccessoryMaxlevel* row = LastWith(All(), &DTOAccessoryMaxlevel::rarity, rarity))
        return *row;
    throw MissingRow(FilePath, fmt::format("for rarity {}", rarity));
}
