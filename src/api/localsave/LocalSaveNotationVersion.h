#pragma once

#include "api/localsave/Entries.h"
#include "core/corelib/LocalSaveSingleton.h"

/// The versions of the terms that the player agreed to.
struct LocalSaveNotationVersion : LocalSaveSingleton<LocalSaveNotationVersion>
{
    static constexpr const char* TypeName = "Data.LocalSaveData.LocalSaveNotationVersion";

    struct NotationVersion : Record
    {
        int id = 0;
        int version = 0;
        FIELDS(Record, id, version)
    };

    std::vector<NotationVersion> versions;
    FIELDS(Record, versions)

    void SetVersion(int id, int version)
    {
        Entries::FindOrAdd(versions, &NotationVersion::id, id).version = version;
        Save();
    }
    /// 0 when none was agreed to.
    int GetVersion(int id) const
    {
        const NotationVersion* agreed = Entries::Find(versions, &NotationVersion::id, id);
        return agreed ? agreed->version : 0;
    }
    /// Whether the player has not agreed to this very version.
    bool HasNewVersion(int id, int version) const
    {
        const NotationVersion* agreed = Entries::Find(versions, &NotationVersion::id, id);
        return !agreed || agreed->version != version;
    }
};
