/*
 * Asset bundle version records go in and out of one SQLite connection, which this object owns and
 * gives up in Release by resetting the pointer.
 */
#pragma once

#include "resources/IAssetBundleDownloadCache.h"

struct sqlite3;

/// Keeps the records in a database, a row a bundle.
class SQLiteDownloadCacheDB final : public IAssetBundleDownloadCache
{
private:
    struct Close
    {
        void operator()(sqlite3* database) const;
    };

    Records Read() override;
    void Release() override { _versionDataDB.reset(); }
    void Store(const std::vector<AssetBundleVersionData>& changed, const AssetBundleCatalog* listed) override;
    void InitVersionDB();
    Records SelectAll();

    std::unique_ptr<sqlite3, Close> _versionDataDB;
};
