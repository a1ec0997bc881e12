#pragma once

#include "core/corelib/VyxEnum.h"
#include "engine/view/asset/AssetBundle.h"
#include "resources/AssetBundleDownloader.h"

/// Hands out the assets of one loaded bundle, which stays open as long as this exists.
class AssetLoaderForAssetBundle
{
public:
    using AssetBundlePtr = std::shared_ptr<AssetBundle>;

    AssetLoaderForAssetBundle() = default;
    AssetLoaderForAssetBundle(AssetBundlePtr assetBundle, std::vector<AssetBundlePtr> needed)
        : _assetBundle(std::move(assetBundle)), _needed(std::move(needed))
    {
    }

    /// Null when the bundle has no asset of that name and type; without a name, the first of the type. A layout keeps
    /// the bundles of its pictures open, so that copies of it can be made at any time.
    template<AssetClass T>
    std::shared_ptr<const T> LoadAsset(std::string_view assetName = {}) const
    {
        return std::static_pointer_cast<const T>(LoadAsset(assetTypeOf<T>, assetName));
    }
    std::shared_ptr<const void> LoadAsset(AssetType type, std::string_view assetName) const;

private:
    AssetBundlePtr _assetBundle;
    std::vector<AssetBundlePtr> _needed;
};

/// Turns names into open bundles: with all that they need, from the app package or the download folder, and fetched
/// first where necessary. Lists hold plain names, or stored ones where isHashList says so.
class ResourceLoaderForAssetBundle
{
public:
    using Names = std::vector<std::string>;
    using AssetLoaders = std::map<std::string, AssetLoaderForAssetBundle>;

    VyxEnum::ResourceLoadType GetCurrentResourceLoadType() const { return _resourceLoadType; }
    void SetResourceLoadType(VyxEnum::ResourceLoadType type) { _resourceLoadType = type; }

    Task<> LoadRemoteAssetBundleManifest(CancelToken ct);
    Task<> LoadStreamingAssetBundleManifest(CancelToken ct);

    Task<AssetLoaders> LoadAssetBundleAsync(Names assetBundleNameList, bool isNotifyDownload, CancelToken ct);

    /// An asset of a bundle that is open already: what the fields of layouts refer to.
    std::shared_ptr<const void> FindLoaded(AssetType type, const std::string& assetBundleName,
                                           std::string_view assetName) const;

    /// What is missing of a list.
    Task<AssetBundleDownloadProcessInfo> GetDownloadInfoAsync(Names assetBundleNameList, bool includeDependencies,
                                                              bool isHashList, CancelToken ct);

    // Fetch what is missing of a list. What the app package has is fetched only when forced, or in download mode.
    /// Fetches nothing when one of them is unknown, and fails.
    Task<> DownloadResource(Names assetBundleNameList, bool isHashList, bool force, bool isNotifyDownload,
                            CancelToken ct);
    /// Passes over unknown ones.
    Task<> DownloadResourceWithDependencies(Names assetBundleNameList, bool isHashList, bool force,
                                            bool isNotifyDownload, CancelToken ct);

    /// Waits for loads that are reading files, then unloads the bundles of that mode.
    Task<> UnloadAll(VyxEnum::ResourceLoadType loadType, bool includeGlobal, bool force, CancelToken ct);

private:
    using AssetBundlePtr = std::shared_ptr<AssetBundle>;
    using AssetBundles = std::map<std::string, AssetBundlePtr>;

    struct ReadBundle
    {
        AssetBundlePtr assetBundle;
        std::string hash;
        std::exception_ptr failure;
        bool isMissing = false;
    };

    // In download mode as the server has them, in the other as the app package has them.
    void RequireManifest(VyxEnum::ResourceLoadType loadType) const;
    Names DependenciesOf(const std::string& assetBundleName, VyxEnum::ResourceLoadType loadType) const;
    Task<Names> AddDependencies(Names assetBundleNameList, VyxEnum::ResourceLoadType loadType, CancelToken ct) const;
    AssetLoaderForAssetBundle LoaderFor(const std::string& assetBundleName, AssetBundlePtr assetBundle) const;

    Task<std::shared_ptr<const AssetManifest>> LoadManifest(VyxEnum::ResourceLoadType loadType, CancelToken ct);
    Task<AssetBundles> LoadAssetBundleListAsync(Names assetBundleNameList, VyxEnum::ResourceLoadType loadType,
                                                bool isNotifyDownload, CancelToken ct);
    Task<> DownloadMissing(Names assetBundleNameList, bool isNotifyDownload, CancelToken ct);
    Task<> Download(Names storedNames, bool force, bool isNotifyDownload, CancelToken ct);
    Task<ReadBundle> Read(std::string assetBundleName, bool isInPackage);

    VyxEnum::ResourceLoadType _resourceLoadType = VyxEnum::ResourceLoadType::STREAMING;
    std::shared_ptr<const AssetManifest> _assetBundleManifest;          // of all that can be downloaded
    std::shared_ptr<const AssetManifest> _streamingAssetBundleManifest; // of the app package

    std::map<std::string, Task<ReadBundle>> _reads; // by path: loads of one bundle at a time read it once
    int _loadsReading = 0;
};
