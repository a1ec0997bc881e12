#include "resources/AssetBundleDownloadCache.h"

#include "core/corelib/CryptoUtil.h"
#include "core/corelib/FileUtil.h"
#include "core/corelib/VyxFilePath.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/base/Worker.h"
#include "resources/JsonDownloadCacheDB.h"
#include "resources/SQLiteDownloadCacheDB.h"

#include <stdexcept>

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

namespace
{
std::shared_ptr<const AssetBundleCatalog> ReadCatalog(const std::string& path)
{
    auto catalog = std::make_shared<AssetBundleCatalog>();
    if (!std::filesystem::exists(path))
        return catalog;
    AssetBundleDataList list;
    if (const std::string error = ReadJson(FileUtil::LoadFromCompressedFile(path), list); !error.empty())
        throw std::runtime_error("the catalog is damaged: " + error);
    for (AssetBundleData& row : list.data)
    {
        if (IsStoredName(row.assetBundleName))
            catalog->insert_or_assign(row.assetBundleName, std::move(row));
        else
            LogError("catalog: \"{}\" is no stored name", row.assetBundleName);
    }
    return catalog;
}
} // namespace

Task<> AssetBundleDownloadCache::LoadCatalogAsync()
{
    _catalog = std::make_shared<const AssetBundleCatalog>();
    _catalog = co_await OnWorker([path = VyxFilePath::GetLocalCatalogFilePath()] { return ReadCatalog(path); });
}

Task<> AssetBundleDownloadCache::UpdateVersionDataAndRemoveUnused(DownloadCacheDBType dbType, CancelToken ct)
{
    _cacheDB = &Of(dbType);
    co_await LoadCatalogAsync();
    ct.ThrowIfCancelled();
    co_await _cacheDB->UpdateVersionDataAndRemoveUnused(_catalog, ct);
}

bool AssetBundleDownloadCache::IsContainHashNameInCatalog(std::string_view assetHashedBundlePath)
{
    static const std::string manifest = CryptoUtil::AssetBundleNameToHash("assetbundlemanifest");
    return assetHashedBundlePath == manifest || _catalog->contains(assetHashedBundlePath);
}
