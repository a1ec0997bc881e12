#pragma once

#include "resources/IAssetBundleDownloadCache.h"

enum class DownloadCacheDBType : int
{
    SQLITE = 0,
    JSON = 1,
};

/// The catalog of all bundles that the server has, and the records of those that the device has.
class AssetBundleDownloadCache
{
public:
    /// Reads the local catalog file; without one, the catalog is empty. Rows without a stored name are skipped.
    static Task<> LoadCatalogAsync();
    static const AssetBundleCatalog& GetCatalogData() { return *_catalog; }

    /// Loads the catalog and brings records and files in line with it.
    static Task<> UpdateVersionDataAndRemoveUnused(DownloadCacheDBType dbType, CancelToken ct = {});

    /// Always true for the bundle of the manifest, by which everything else is found.
    static bool IsContainHashNameInCatalog(std::string_view assetHashedBundlePath);

    static IAssetBundleDownloadCache& Records() { return *_cacheDB; }

private:
    static IAssetBundleDownloadCache& Of(DownloadCacheDBType dbType);

    static std::shared_ptr<const AssetBundleCatalog> _catalog;
    static IAssetBundleDownloadCache* _cacheDB;
};
