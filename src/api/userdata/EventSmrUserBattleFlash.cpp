/*
 * Picks one event's rows out of a store that holds those of several events.
 */
#include "api/userdata/EventSmrUserBattleFlash.h"

Rows<EventSmrUserBattleFlashModel> EventSmrUserBattleFlash::All(int eventId) const
{
    // A copy of the list, so the erasing leaves the store alone.
    Rows<EventSmrUserBattleFlashModel> rows = map.All();
    std::erase_if(rows, [eventId](const auto& row) { return row->eventId != eventId; });
    return rows;
}
