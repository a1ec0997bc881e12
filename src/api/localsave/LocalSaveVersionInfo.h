/*
 * Keeps the master data version and the resource version together in one saved record, so that
 * both are replaced in memory first and then written by a single Save.
 */
#pragma once

#include "core/corelib/LocalSaveSingleton.h"

/// Which versions of the downloaded data the device has.
struct LocalSaveVersionInfo : LocalSaveSingleton<LocalSaveVersionInfo>
{
    static constexpr const char* TypeName = "Vyx.Game.Service.User.LocalSaveVersionInfo";

    struct VersionInfo : Record
    {
        std::string masterDataVersion;
        std::string resourceVersion;
        FIELDS(Record, masterDataVersion, resourceVersion)
    };

    VersionInfo versionInfo;
    FIELDS(Record, versionInfo)

    void SetVersion(std::string masterDataVersion, std::string resourceVersion)
    {
        versionInfo.masterDataVersion = std::move(masterDataVersion);
        versionInfo.resourceVersion = std::move(resourceVersion);
        Save();
    }
    // The reference shows the live record, so a later SetVersion changes what its holder reads.
    const VersionInfo& GetVersionInfo() const { return versionInfo; }
};
