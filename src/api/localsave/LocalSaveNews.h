#pragma once

#include "core/corelib/LocalSaveSingleton.h"
#include "engine/base/Event.h"

struct InformationModel;

/// The news that the player has read.
struct LocalSaveNews : LocalSaveSingleton<LocalSaveNews>
{
    static constexpr const char* TypeName = "Data.LocalSaveData.LocalSaveNews";

    struct BadgeData : Record
    {
        std::string informationId;
        std::string displayAt; // the item's time when it was read
        FIELDS(Record, informationId, displayAt)
    };

    std::vector<BadgeData> readBadgeDataList;
    std::string lastForceOpenedAt; // when the news last opened by themselves; empty: never
    FIELDS(Record, readBadgeDataList, lastForceOpenedAt)

    inline static Event<const BadgeData&> updateObservable;

    void UpdateReadBadgeData(const std::string& hashedId, const std::string& displayAt);
    /// A week-old item counts as read, and one that has changed since as unread.
    bool IsReadNews(const InformationModel& informationModel) const;
    int GetUnReadNewsCount(const std::vector<InformationModel>& informationList) const;
    bool IsForceOpenedToday() const;
};
