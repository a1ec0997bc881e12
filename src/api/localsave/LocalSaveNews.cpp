/*
 * Decides which news items are unread by comparing the display time stored at reading with the
 * item's current one. Reading an item updates its entry, saves, and then tells the subscribers.
 */
#include "api/localsave/LocalSaveNews.h"

#include "api/localsave/Entries.h"
#include "api/userdata/InformationModel.h"
#include "core/util/GameClock.h"
#include "masterdata/DateUtil.h"

// The hashedId has to be the item's miscInformationId, because IsReadNews finds the entry by that.
void LocalSaveNews::UpdateReadBadgeData(const std::string& hashedId, const std::string& displayAt)
{
    BadgeData& data = Entries::FindOrAdd(readBadgeDataList, &BadgeData::informationId, hashedId);
    data.displayAt = displayAt;
    Save();
    // Publishes a copy, so a handler that changes the list cannot leave the event with a dangling
    // reference.
    updateObservable.Publish(BadgeData(data));
}

bool LocalSaveNews::IsReadNews(const InformationModel& informationModel) const
{
    const DateTime displayed = InformationModel::TimeOf(informationModel.displayAt);
    // Exactly seven days is already enough; at six days and 23 hours the stored entry still
    // decides.
    if (GameClock::Now() - displayed >= std::chrono::days(7))
        return true;
    const BadgeData* read =
        Entries::Find(readBadgeDataList, &BadgeData::informationId, informationModel.miscInformationId);
    // An item read with the time of the 1st and now displayed from the 3rd is unread again, as the
    // stored time is earlier.
    return read && InformationModel::TimeOf(read->displayAt) >= displayed;
}

int LocalSaveNews::GetUnReadNewsCount(const std::vector<InformationModel>& informationList) const
{
    return static_cast<int>(
        std::ranges::count_if(informationList, [&](const InformationModel& item) { return !IsReadNews(item); }));
}

bool LocalSaveNews::IsForceOpenedToday() const
{
    return DateUtil::IsInGameDay(lastForceOpenedAt);
}
