#pragma once

#include "api/localsave/LocalSaveVersionInfo.h"
#include "resources/AssetBundleDownloadCache.h"
#include "resources/ResourceLoaderForAssetBundle.h"

#include <set>

struct DownloadOptions
{
    bool includeDependencies = false;
    bool isHashList = false; // the names are stored ones
    bool force = false;      // also what the app package has
    bool isNotify = true;    // the player sees it
    CancelToken ct = {};
};

/// Every picture, layout, sound and movie of the game comes from here, by the name of its asset bundle:
///     const auto layout = co_await ResourceManager::LoadAssetAsync<Layout>("misc/prefabs/page/top/top_prefab");
/// A bundle that is missing is downloaded first. Whatever fails, fails the task; the player was told by then.
class ResourceManager
{
public:
    using Names = std::vector<std::string>;

    /// At start, before anything else.
    static void Init();
    /// How many downloads run at a time, and after how many seconds one counts as failed.
    static void SetUp(int processCount, int connectTimeout)
    {
        AssetBundleDownloader::SetUp(processCount, connectTimeout);
    }

    // ---- Addresses and versions ----

    static void SetAssetBundleBaseUrl(std::string url) { _assetBundleBaseUrl = std::move(url); }
    static void SetMasterDataUrl(std::string url) { _masterDataUrl = std::move(url); }
    static void SetVersion(std::string masterDataVersion, std::string resourceVersion);
    static const LocalSaveVersionInfo::VersionInfo& GetVersion();

    static std::string GetCatalogUrl() { return GetAssetBundleUrl("catalog.bytes"); }
    static std::string GetMasterDataUrl();
    /// Of a stored name.
    static std::string GetAssetBundleUrl(const std::string& assetBundleName);

    // ---- The two modes: bundles of the app package where it has them, or all from the download folder ----

    /// Unloads everything that the mode before had loaded.
    static Task<> SetResourceLoadType(VyxEnum::ResourceLoadType loadType);
    static VyxEnum::ResourceLoadType GetCurrentResourceLoadType() { return _loader.GetCurrentResourceLoadType(); }

    static Task<> LoadStreamingAssetBundleManifest(CancelToken ct = {});
    static Task<> LoadRemoteAssetBundleManifest(CancelToken ct = {});

    /// The folder of the bundles that come with the program.
    static std::string StreamingAssetPath();
    /// Reads the list of the bundles that come with the program.
    static Task<> PrepareStreamingAssetInfo(CancelToken ct = {});
    /// Whether they have this stored name.
    static Task<bool> IsInStreaming(std::string assetBundleName, CancelToken ct = {});
    /// The same at once; false as long as the list was not read.
    static bool IsKnownInStreaming(const std::string& assetBundleName)
    {
        return _assetInStreaming && _assetInStreaming->contains(assetBundleName);
    }

    // ---- Loading ----

    /// The first asset of the type; fails when the bundle has none.
    template<AssetClass T>
    static Task<std::shared_ptr<const T>> LoadAssetAsync(std::string assetBundleName, bool isNotifyDownload = true,
                                                         CancelToken ct = {})
    {
        const auto loader = co_await LoadAssetBundleAsync(assetBundleName, isNotifyDownload, std::move(ct));
        auto asset = loader.template LoadAsset<T>();
        if (!asset)
            ThrowNoAsset(assetBundleName, assetTypeOf<T>);
        co_return asset;
    }

    /// The asset of that name; null when the bundle has none.
    template<AssetClass T>
    static Task<std::shared_ptr<const T>> LoadAssetAsync(std::string assetBundleName, std::string assetName,
                                                         bool isNotifyDownload = true, CancelToken ct = {})
    {
        const auto loader = co_await LoadAssetBundleAsync(std::move(assetBundleName), isNotifyDownload, std::move(ct));
        co_return assetName.empty() ? nullptr : loader.template LoadAsset<T>(assetName);
    }
    template<AssetClass T>
    static Task<std::shared_ptr<const T>> LoadAssetAsync(std::string assetBundleName, const char* assetName,
                                                         bool isNotifyDownload = true, CancelToken ct = {})
    {
        return LoadAssetAsync<T>(std::move(assetBundleName), std::string(assetName), isNotifyDownload, std::move(ct));
    }

    static Task<AssetLoaderForAssetBundle> LoadAssetBundleAsync(std::string assetBundleName,
                                                                bool isNotifyDownload = true, CancelToken ct = {});
    static Task<ResourceLoaderForAssetBundle::AssetLoaders>
    LoadAssetBundleAsync(Names assetBundleNameList, bool isNotifyDownload = true, CancelToken ct = {});

    /// Names that begin like this stay loaded when the page changes.
    static void SetGlobalAssetBundleNameList(const Names& assetBundleNameList);

    /// Unloads what the current mode has loaded. Assets that were taken stay usable.
    static Task<> UnloadAssetBundle(bool includeGlobal = false, CancelToken ct = {});
    static Task<> UnloadAssetBundle(VyxEnum::ResourceLoadType loadType, bool includeGlobal = false,
                                    CancelToken ct = {});

    // ---- Downloading ahead ----

    /// What is missing of a list.
    static Task<AssetBundleDownloadProcessInfo> GetDownloadInfoAsync(Names assetBundleNameList,
                                                                     bool includeDependencies = false,
                                                                     bool isHashList = false, CancelToken ct = {});
    /// Fetches it.
    static Task<> DownloadAsset(Names assetBundleNameList, DownloadOptions options = {});
    /// Any other file.
    static Task<> DownloadFile(std::string url, std::string localSavePath, bool isNotifyDownload = true,
                               CancelToken ct = {});

    static AssetBundleDownloadProcessInfo GetAssetBundleDownloadProcessInfo()
    {
        return AssetBundleDownloader::GetAssetBundleDownloadProcessInfo();
    }
    static bool IsDownloadFinished()
    {
        return AssetBundleDownloader::GetRunningStatus() == AssetBundleDownloader::RunningStatus::FINISH;
    }
    static void Retry() { AssetBundleDownloader::Retry(); }
    static void CancelDownload() { AssetBundleDownloader::CancelDownload(); }
    static void ResetDownloadData() { AssetBundleDownloader::CancelDownload(); }

    // ---- The catalog ----

    /// Reads the downloaded catalog and brings the download folder in line with it.
    static Task<> UpdateVersionDataAndRemoveUnused(DownloadCacheDBType dbType = DownloadCacheDBType::SQLITE,
                                                   CancelToken ct = {});
    static const AssetBundleCatalog& GetCatalogData() { return AssetBundleDownloadCache::GetCatalogData(); }
    /// Whether the catalog lists the bundle; never before it was loaded.
    static bool IsAssetBundleExists(const std::string& assetBundleName);
    /// Whether the bundle lies in the download folder, whole and of the version that the catalog lists.
    static bool IsFileDownloaded(const std::string& assetBundleName);

private:
    [[noreturn]] static void ThrowNoAsset(const std::string& assetBundleName, AssetType type);

    inline static ResourceLoaderForAssetBundle _loader;
    inline static std::string _assetBundleBaseUrl;
    inline static std::string _masterDataUrl;
    inline static std::optional<std::set<std::string>> _assetInStreaming;
};
