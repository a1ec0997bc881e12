/*
 * Remembers the last lane and the last box gacha choice, and clears each on its own once its event
 * is closed. Each slot holds a single event, so saving for another one overwrites the earlier
 * choice.
 */
#include "api/localsave/LocalSaveEventSmr.h"

#include "core/util/GameClock.h"
#include "masterdata/DateUtil.h"
#include "masterdata/Master.h"
#include "masterdata/tables/Events.h"

namespace
{
/// Its box can be emptied until all is over.
bool IsEventClosed(int eventId)
{
    const DTOEvents* event = Master<EventsMasterAccessor>().Find(eventId);
    // An event that the master data does not have counts as closed too.
    return !event || !DateUtil::IsBetween(event->startAt, event->completedAt, GameClock::Now());
}
} // namespace

void LocalSaveEventSmr::RemoveIfClosed()
{
    // Id 0 means that nothing was chosen, so an empty slot is neither looked up nor a reason to
    // save.
    const bool isLaneOver = laneData.eventId != 0 && IsEventClosed(laneData.eventId);
    const bool isSettingOver = boxGachaSettingData.eventId != 0 && IsEventClosed(boxGachaSettingData.eventId);
    if (isLaneOver)
        laneData = {};
    // The reset brings drawCountId back to its default of 2, not to 0.
    if (isSettingOver)
        boxGachaSettingData = {};
    if (isLaneOver || isSettingOver)
        Save();
}

void LocalSaveEventSmr::SaveLastSelectedLaneId(int eventId, int laneId)
{
    laneData.eventId = eventId;
    laneData.lastSelectedLaneId = laneId;
    Save();
}

void LocalSaveEventSmr::SaveLocalBoxGachaSetting(int eventId, int drawCountId)
{
    boxGachaSettingData.eventId = eventId;
    boxGachaSettingData.drawCountId = drawCountId;
    Save();
}
