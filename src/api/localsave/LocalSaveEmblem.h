/*
 * Records which emblem ids were seen, singly or as a whole list.
 */
#pragma once

#include "api/localsave/Entries.h"
#include "core/corelib/LocalSaveSingleton.h"

/// Emblems that the player has already looked at.
struct LocalSaveEmblem : LocalSaveSingleton<LocalSaveEmblem>
{
    static constexpr const char* TypeName = "Data.LocalSaveData.LocalSaveEmblem";

    std::vector<int> emblemIdList;
    FIELDS(Record, emblemIdList)

    bool ContainsEmblemId(int id) const { return Entries::Contains(emblemIdList, id); }
    void AddEmblemId(int emblemId)
    {
        if (Entries::AddOnce(emblemIdList, emblemId))
            Save();
    }
    // Replaces the list, so ids missing from emblemIds count as not seen; unlike AddEmblemId it
    // saves even when nothing changed.
    void UpdateEmblemIds(std::vector<int> emblemIds)
    {
        emblemIdList = std::move(emblemIds);
        Save();
    }
};
