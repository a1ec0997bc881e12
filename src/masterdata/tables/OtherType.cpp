/*
 * Looks up named numbers by category, or by category and type. An empty category counts as a
 * missing row, so a returned list has at least one entry and Get always refers to a row.
 */
#include "masterdata/tables/OtherType.h"

#include "masterdata/Rows.h"

std::vector<const DTOOtherType*> OtherTypeMasterAccessor::GetListByCategoryName(std::string_view name)
{
    auto types = AllWith(All(), &DTOOtherType::category, name);
    if (types.empty())
        throw MissingRow(FilePath, name);
    return types;
}

const DTOOtherType& OtherTypeMasterAccessor::Get(std::string_view category, std::string_view type)
{
    const auto isWanted = [&](const DTOOtherType& row) { return row.category == category && row.type == type; };
    if (const DTOOtherType* row = LastWhere(All(), isWanted))
        return *row;
    throw MissingRow(FilePath, fmt::format("{} {}", category, type));
}
