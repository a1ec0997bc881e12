#include "api/userdata/EventSmrUserBattleLane.h"

void EventSmrUserBattleLane::Update(const Rows<EventSmrUserBattleLaneModel>& list)
{
    for (const auto& row : list)
        _data.Set({row->eventId, row->laneId}, row);
}

Rows<EventSmrUserBattleLaneModel> EventSmrUserBattleLane::All(int eventId) const
{
    Rows<EventSmrUserBattleLaneModel> rows = _data.All();
    std::erase_if(rows, [eventId](const auto& row) { return row->eventId != eventId; });
    return rows;
}
