/*
 * Finds the highest regular memory rank of an event.
 */
#include "masterdata/tables/EventSmrMemoryrank.h"

#include "masterdata/Rows.h"

const DTOEventSmrMemoryrank& EventSmrMemoryrankMasterAccessor::GetMax(int eventId)
{
    // The repeatable row must be left out, since its id could otherwise win the comparison below.
    const auto regular = AllWith(All(eventId), &DTOEventSmrMemoryrank::isRepeatable, 0);
    if (regular.empty())
        throw MissingRow(KeyedTableName(FilePath, std::array{eventId}), 1);
    return **std::ranges::max_element(regular, {}, &DTOEventSmrMemoryrank::id);
}
