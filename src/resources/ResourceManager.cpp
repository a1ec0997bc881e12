/*
 * Gives the program one static entry to asset bundles, in front of a single shared loader, the
 * downloader and the download cache. Most calls pass straight on to one of these; what is done
 * here is building addresses, switching modes and keeping the set of bundles in the app package.
 * Init has to run first, as it prepares the downloader and starts with a fresh loader. Two kinds
 * of names pass through: loading takes plain ones, while addresses, the catalog, the download
 * records and the package set go by stored ones, the hashed form.
 */
#include "resources/ResourceManager.h"

#include "core/corelib/CryptoUtil.h"
#include "core/corelib/FileUtil.h"
#include "core/corelib/VyxFilePath.h"
#include "core/util/AppSettings.h"
#include "engine/base/Worker.h"
#include "engine/view/asset/AssetSource.h"
#include "resources/AssetBundleHolder.h"

#include <stdexcept>

using VyxEnum::ResourceLoadType;

void ResourceManager::Init()
{
    AssetBundleDownloader::Init();
    // A fresh loader is back in STREAMING mode and has no manifest, so both have to be set up
    // again after this.
    _loader = {};
    _assetInStreaming.reset();
    // The lambda captures nothing, because _loader is static. It finds assets only in bundles that
    // are already open and starts no load, so layouts need the bundles of their pictures loaded
    // before.
    AssetSource::find = [](AssetType type, std::string_view bundle, std::string_view asset)
    { return _loader.FindLoaded(type, std::string(bundle), asset); };
}

void ResourceManager::SetVersion(std::string masterDataVersion, std::string resourceVersion)
{
    LocalSaveVersionInfo::Instance().SetVersion(std::move(masterDataVersion), std::move(resourceVersion));
}

const LocalSaveVersionInfo::VersionInfo& ResourceManager::GetVersion()
{
    return LocalSaveVersionInfo::Instance().GetVersionInfo();
}

std::string ResourceManager::GetMasterDataUrl()
{
    return _masterDataUrl + "/" + GetVersion().masterDataVersion + "/all.bytes";
}

// The name goes in as it is, without hashing, so the caller passes the stored one. With base "B",
// resource version "7" and name "ab12" the result is "B/7/Android/ab12".
std::string ResourceManager::GetAssetBundleUrl(const std::string& assetBundleName)
{
    return _assetBundleBaseUrl + "/" + GetVersion().resourceVersion + "/Android/" + assetBundleName;
}

Task<> ResourceManager::SetResourceLoadType(ResourceLoadType loadType)
{
    // Setting the current mode again keeps all loaded bundles.
    if (loadType == GetCurrentResourceLoadType())
        co_return;
    // Both modes are emptied, global bundles included, before the mode changes. The empty token
    // keeps a caller's cancellation from stopping halfway. Until both waits are over the old mode
    // still counts, and it stays if one of them throws.
    co_await _loader.UnloadAll(ResourceLoadType::STREAMING, true, false, {});
    co_await _loader.UnloadAll(ResourceLoadType::DOWNLOAD, true, false, {});
    _loader.SetResourceLoadType(loadType);
}

Task<> ResourceManager::LoadStreamingAssetBundleManifest(CancelToken ct)
{
    return _loader.LoadStreamingAssetBundleManifest(std::move(ct));
}

Task<> ResourceManager::LoadRemoteAssetBundleManifest(CancelToken ct)
{
    return _loader.LoadRemoteAssetBundleManifest(std::move(ct));
}

std::string ResourceManager::StreamingAssetPath()
{
    return AppSettings::Current().streamingAssetPath + "/AssetBundles";
}

Task<> ResourceManager::PrepareStreamingAssetInfo(CancelToken ct)
{
    const std::string path = StreamingAssetPath() + "/streamingAssetList.json"; // compressed, whatever its name says
    // Reading and unpacking run on a worker with their own copy of the path; the shared set is
    // touched only after the wait.
    const auto list = co_await OnWorker([path] { return ReadPackageList(FileUtil::Read(path)); });
    ct.ThrowIfCancelled();
    // Created only once the list was read, so a failed or cancelled read leaves it unset and the
    // next IsInStreaming tries again. An empty list still counts as read.
    if (!_assetInStreaming)
        _assetInStreaming.emplace();
    _assetInStreaming->insert(list.data.begin(), list.data.end());
}

Task<bool> ResourceManager::IsInStreaming(std::string assetBundleName, CancelToken ct)
{
    // Only the first call waits for the file; later ones answer from the set.
    if (!_assetInStreaming)
        co_await PrepareStreamingAssetInfo(std::move(ct));
    co_return IsKnownInStreaming(assetBundleName);
}

Task<AssetLoaderForAssetBundle> ResourceManager::LoadAssetBundleAsync(std::string assetBundleName,
                                                                      bool isNotifyDownload, CancelToken ct)
{
    const auto loaders = co_await _loader.LoadAssetBundleAsync({assetBundleName}, isNotifyDownload, std::move(ct));
    // Throws std::out_of_range if the result lacks the name. The loader is copied out of the map
    // and shares ownership of its bundle, which therefore outlives the map.
    co_return loaders.at(assetBundleName);
}

Task<ResourceLoaderForAssetBundle::AssetLoaders>
ResourceManager::LoadAssetBundleAsync(Names assetBundleNameList, bool isNotifyDownload, CancelToken ct)
{
    return _loader.LoadAssetBundleAsync(std::move(assetBundleNameList), isNotifyDownload, std::move(ct));
}

void ResourceManager::ThrowNoAsset(const std::string& assetBundleName, AssetType type)
{
    throw std::runtime_error(fmt::format("bundle {} has no {}", assetBundleName, NameOf(type)));
}

void ResourceManager::SetGlobalAssetBundleNameList(const Names& assetBundleNameList)
{
    AssetBundleHolder::SetGlobalAssetNameMatchList(assetBundleNameList);
}

Task<> ResourceManager::UnloadAssetBundle(bool includeGlobal, CancelToken ct)
{
    // The mode is taken at the moment of the call, so a later switch does not redirect a task that
    // is already made.
    return UnloadAssetBundle(GetCurrentResourceLoadType(), includeGlobal, std::move(ct));
}

Task<> ResourceManager::UnloadAssetBundle(ResourceLoadType loadType, bool includeGlobal, CancelToken ct)
{
    return _loader.UnloadAll(loadType, includeGlobal, false, std::move(ct));
}

Task<AssetBundleDownloadProcessInfo> ResourceManager::GetDownloadInfoAsync(Names assetBundleNameList,
                                                                           bool includeDependencies, bool isHashList,
                                                                           CancelToken ct)
{
    return _loader.GetDownloadInfoAsync(std::move(assetBundleNameList), includeDependencies, isHashList, std::move(ct));
}

Task<> ResourceManager::DownloadAsset(Names assetBundleNameList, DownloadOptions options)
{
    // Both methods have the same signature, so one call serves either. The choice also decides
    // about unknown names: without dependencies one of them fails the whole download, with
    // dependencies it is passed over.
    const auto download = options.includeDependencies ? &ResourceLoaderForAssetBundle::DownloadResourceWithDependencies
                                                      : &ResourceLoaderForAssetBundle::DownloadResource;
    return (_loader.*download)(std::move(assetBundleNameList), options.isHashList, options.force, options.isNotify,
                               std::move(options.ct));
}

Task<> ResourceManager::DownloadFile(std::string url, std::string localSavePath, bool isNotifyDownload, CancelToken ct)
{
    using Downloader = AssetBundleDownloader;
    const Downloader::FileDataInfo file{std::move(url), std::move(localSavePath)};
    return Downloader::Download({Downloader::DownloadInfoData(file)}, isNotifyDownload, std::move(ct));
}

Task<> ResourceManager::UpdateVersionDataAndRemoveUnused(DownloadCacheDBType dbType, CancelToken ct)
{
    return AssetBundleDownloadCache::UpdateVersionDataAndRemoveUnused(dbType, std::move(ct));
}

bool ResourceManager::IsAssetBundleExists(const std::string& assetBundleName)
{
    // The catalog is keyed by stored names, so the plain name is hashed first.
    return GetCatalogData().contains(CryptoUtil::AssetBundleNameToHash(assetBundleName));
}

bool ResourceManager::IsFileDownloaded(const std::string& assetBundleName)
{
    const std::string storedName = CryptoUtil::AssetBundleNameToHash(assetBundleName);
    // Both are needed: a record outlives a file that was deleted by hand, and a file without a
    // finished record may be incomplete. The record is asked first, which spares the disk access
    // for bundles that have none.
    return AssetBundleDownloadCache::Records().IsDownloaded(storedName) &&
           std::filesystem::exists(VyxFilePath::GetLocalAssetBundleDir() + "/" + storedName);
}
