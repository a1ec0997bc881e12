/*
 * Narrows the stored lanes to one event, filtering a copy of the store's list.
 */
#include "api/userdata/EventSmrUserBattleLane.h"

Rows<EventSmrUserBattleLaneModel> EventSmrUserBattleLane::All(int eventId) const
{
    Rows<EventSmrUserBattleLaneModel> rows = map.All();
    std::erase_if(rows, [eventId](const auto& row) { return row->eventId != eventId; });
    return rows;
}
