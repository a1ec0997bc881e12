/*
 * Holds the current catalog and the record store in use as shared static state. An update chooses
 * the store, loads the catalog and then has the store brought in line with it, in this order.
 */
#include "resources/AssetBundleDownloadCache.h"

#include "core/corelib/CryptoUtil.h"
#include "core/corelib/FileUtil.h"
#include "core/corelib/VyxFilePath.h"
#include "engine/base/Worker.h"
#include "resources/JsonDownloadCacheDB.h"
#include "resources/SQLiteDownloadCacheDB.h"

// A load replaces the pointer and leaves the old catalog as it was, so whoever still holds the old
// pointer can read on.
std::shared_ptr<const AssetBundleCatalog> AssetBundleDownloadCache::_catalog =
    std::make_shared<const AssetBundleCatalog>();
IAssetBundleDownloadCache* AssetBundleDownloadCache::_cacheDB = &Of(DownloadCacheDBType::SQLITE);

IAssetBundleDownloadCache& AssetBundleDownloadCache::Of(DownloadCacheDBType dbType)
{
    static SQLiteDownloadCacheDB sqlite;
    static JsonDownloadCacheDB json;
    if (dbType == DownloadCacheDBType::JSON)
        return json;
    return sqlite;
}

Task<> AssetBundleDownloadCache::LoadCatalogAsync()
{
    // Emptied first, so that a missing or damaged file leaves an empty catalog and not the
    // previous one.
    _catalog = std::make_shared<const AssetBundleCatalog>();
    const std::string path = VyxFilePath::GetLocalCatalogFilePath();
    if (std::filesystem::exists(path))
        _catalog = co_await OnWorker(
            [path] { return std::make_shared<const AssetBundleCatalog>(ReadCatalog(FileUtil::Read(path))); });
}

Task<> AssetBundleDownloadCache::UpdateVersionDataAndRemoveUnused(DownloadCacheDBType dbType, CancelToken ct)
{
    _cacheDB = &Of(dbType);
    co_await LoadCatalogAsync();
    // When cancelled here, the newly loaded catalog stays, but the records have not been touched.
    ct.ThrowIfCancelled();
    co_await _cacheDB->UpdateVersionDataAndRemoveUnused(_catalog, ct);
}

bool AssetBundleDownloadCache::IsContainHashNameInCatalog(std::string_view assetHashedBundlePath)
{
    static const std::string manifest = CryptoUtil::AssetBundleNameToHash("assetbundlemanifest");
    return assetHashedBundlePath == manifest || _catalog->contains(assetHashedBundlePath);
}
