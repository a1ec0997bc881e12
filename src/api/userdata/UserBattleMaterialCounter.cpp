#include "api/userdata/UserBattleMaterialCounter.h"

#include "core/util/GameClock.h"
#include "masterdata/DateUtil.h"

// Takes new counters, or a copy of the held ones, sets the count of each that began on another day
// to 0, and stores them all again.
void UserBattleMaterialCounter::UpdateAndResetCountIfDayHasChanged(const Rows<UserBattleMaterialCounterModel>& list)
{
    const DateTime today = GameClock::Now().Date();
    Rows<UserBattleMaterialCounterModel> counters = list.empty() ? All() : list;
    for (auto& counter : counters)
    {
        if (DateUtil::StringToDateTime(counter->resetAt).Date() == today)
            continue;
        // The row is copied before the change, since others may hold it. Only the count changes;
        // resetAt keeps its day.
        UserBattleMaterialCounterModel renewed = *counter;
        renewed.clearCount = 0;
        counter = MakeRow(std::move(renewed));
    }
    // Without clear, so counters that the list does not name are kept.
    Update(counters, false);
}

void UserBattleMaterialCounter::CreateMapData(const Rows<UserBattleMaterialCounterModel>& list)
{
    for (const auto& counter : list)
        AddMasterIdMap(counter->questId, counter);
}
