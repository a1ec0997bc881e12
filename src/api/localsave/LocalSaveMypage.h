/*
 * Remembers which notifications were shown and which banners were opened, along with a few flags.
 * The id lists are changed through setters that save, while the flags have none here, so whoever
 * changes one has to call Save as well.
 */
#pragma once

#include "api/localsave/Entries.h"
#include "core/corelib/LocalSaveSingleton.h"

/// What my page has shown.
struct LocalSaveMypage : LocalSaveSingleton<LocalSaveMypage>
{
    static constexpr const char* TypeName = "Data.LocalSaveData.LocalSaveMypage";

    std::vector<std::string> notifiedIds; // notifications
    // An id in this list means that the badge was read, in spite of the name: IsReadBadge looks
    // for it here.
    std::vector<std::string> newBadgeIds; // event banners that were opened
    bool pragmaRelease = false;
    bool materialRelease = false; // the unlock of the material quests
    bool islightSettingChecked = false;
    FIELDS(Record, notifiedIds, newBadgeIds, pragmaRelease, materialRelease, islightSettingChecked)

    bool IsNotificationNotified(const std::string& id) const { return Entries::Contains(notifiedIds, id); }
    void SetNotificationNotified(const std::string& id)
    {
        // An id that is already known causes no save.
        if (Entries::AddOnce(notifiedIds, id))
            Save();
    }
    bool IsReadBadge(const std::string& id) const { return Entries::Contains(newBadgeIds, id); }
    void SetReadBadge(const std::string& id)
    {
        if (Entries::AddOnce(newBadgeIds, id))
            Save();
    }
};
