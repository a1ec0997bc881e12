#include "api/userdata/EventSmrUserBattleFlash.h"

void EventSmrUserBattleFlash::Update(const Rows<EventSmrUserBattleFlashModel>& list)
{
    for (const auto& row : list)
        _data.Set({row->eventId, row->memberId}, row);
}

Rows<EventSmrUserBattleFlashModel> EventSmrUserBattleFlash::All(int eventId) const
{
    Rows<EventSmrUserBattleFlashModel> rows = _data.All();
    std::erase_if(rows, [eventId](const auto& row) { return row->eventId != eventId; });
    return rows;
}
