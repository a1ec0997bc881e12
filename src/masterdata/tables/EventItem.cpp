/*
 * Looks up one event's items by type, either the first match or all of them.
 */
#include "masterdata/tables/EventItem.h"

#include "masterdata/Rows.h"

const DTOEventItem& EventItemMasterAccessor::FindFirstByType(int eventId, std::string_view type)
{
    if (const DTOEventItem* item = FirstWith(All(eventId), &DTOEventItem::type, type))
        return *item;
    // The message names the event's own table, with its id filled into the path.
    throw MissingRow(KeyedTableName(FilePath, std::array{eventId}), type);
}

std::vector<const DTOEventItem*> EventItemMasterAccessor::FindAllByType(int eventId, std::string_view type)
{
    return AllWith(All(eventId), &DTOEventItem::type, type);
}
