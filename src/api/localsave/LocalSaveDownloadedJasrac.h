#pragma once

#include "api/localsave/Entries.h"
#include "core/corelib/LocalSaveSingleton.h"

/// Music whose download was reported to the server, which counts it for its authors.
struct LocalSaveDownloadedJasrac : LocalSaveSingleton<LocalSaveDownloadedJasrac>
{
    static constexpr const char* TypeName = "Data.LocalSaveData.LocalSaveDownloadedJasrac";

    std::vector<int> downloadedIds;
    FIELDS(Record, downloadedIds)

    /// These do not save.
    void AddDownloadId(int id) { Entries::AddOnce(downloadedIds, id); }
    void AddDownloadIds(const std::vector<int>& ids)
    {
        for (const int id : ids)
            AddDownloadId(id);
    }
};
