/*
 * Opens bundles from the package or the download folder together with those they depend on, and
 * has missing ones downloaded first. The dependencies come from two manifests, which are bundles
 * themselves and have to be loaded before other loads. A load adds the dependencies, parts
 * packaged names from remote ones, downloads, reads the files on workers, checks the hashes of
 * downloaded files and puts the bundles into AssetBundleHolder. Callers mostly give plain names,
 * while files and records go by hashed ones. `_reads` lets loads share the reading of a file, and
 * `_loadsReading` makes UnloadAll wait.
 */
#include "resources/ResourceLoaderForAssetBundle.h"

#include "core/corelib/CryptoUtil.h"
#include "core/corelib/FileUtil.h"
#include "core/corelib/SeekableXorStream.h"
#include "core/corelib/VyxFilePath.h"
#include "core/corelib/VyxServiceErrorDelegate.h"
#include "core/util/AppSettings.h"
#include "engine/base/Log.h"
#include "engine/base/Wait.h"
#include "engine/base/Worker.h"
#include "resources/AssetBundleDownloadCache.h"
#include "resources/AssetBundleHolder.h"
#include "resources/ResourceManager.h"

#include <set>
#include <system_error>

using VyxEnum::ResourceLoadType;
using VyxEnum::ResourceManagerErrorType;

namespace
{
// Names both the bundle and the manifest asset inside it.
const std::string manifestName = "assetbundlemanifest";

std::string StoredPath(const std::string& assetBundleName, bool isInPackage)
{
    const std::string folder =
        isInPackage ? ResourceManager::StreamingAssetPath() : VyxFilePath::GetLocalAssetBundleDir();
    return folder + "/" + CryptoUtil::AssetBundleNameToHash(assetBundleName);
}

// Works on its own copy, so a caller can keep the plain names for its messages. The order stays
// the same.
ResourceLoaderForAssetBundle::Names ToStoredNames(ResourceLoaderForAssetBundle::Names names)
{
    for (std::string& name : names)
        name = CryptoUtil::AssetBundleNameToHash(name);
    return names;
}

void Report(ResourceManagerErrorType type, const std::string& text)
{
    VyxServiceErrorDelegate::InvokeResourceErrorDelegate({type, text});
}

// Returns the exception instead of throwing it, so that a caller can first cancel the running
// downloads, as DownloadResource does.
AssetBundleHashException ReportNotFoundInVersionDataMap(const std::string& name)
{
    const std::string about = "assetBundleName : " + name + " nameHash : " + CryptoUtil::AssetBundleNameToHash(name);
    Report(ResourceManagerErrorType::FILE_NOT_FOUND, "not found in versionDataMap. " + about);
    return AssetBundleHashException(about + " not found in versionDataMap");
}

[[noreturn]] void ThrowNotInPackage(const std::string& name)
{
    const std::string text = "file not exists in streaming asset. assetBundleName : " + name +
                             " path : " + CryptoUtil::AssetBundleNameToHash(name);
    Report(ResourceManagerErrorType::FILE_NOT_FOUND, text + " ");
    LogError("{}", text);
    throw AssetBundleHashException(text);
}

/// The next load fetches it again.
Task<> GiveUpMissing(std::string name)
{
    const std::string storedName = CryptoUtil::AssetBundleNameToHash(name);
    const std::string text = "file not exists assetBundleName : " + name + " path : " + storedName;
    Report(ResourceManagerErrorType::FILE_NOT_FOUND, text + " ");
    AssetBundleDownloader::CancelDownload();
    LogError("{}", text);
    co_await AssetBundleDownloader::RevertDownloadMap(storedName);
}

Task<> CheckHash(std::string name, std::string hash)
{
    const std::string storedName = CryptoUtil::AssetBundleNameToHash(name);
    try
    {
        co_await AssetBundleDownloader::CheckHash(name, storedName, hash, StoredPath(name, false));
    }
    catch (const AssetBundleHashException&)
    {
        // Only a hash error is reported and stops the downloads; any other exception passes
        // through untouched.
        Report(ResourceManagerErrorType::HASH_ERROR,
               "hash error assetBundleName : " + name + " path : " + storedName + " ");
        AssetBundleDownloader::CancelDownload();
        throw;
    }
}

// Counts up for as long as a scope lasts. The destructor counts down on every way out, also when a
// load throws or is cancelled; otherwise UnloadAll would wait forever.
struct Counted
{
    explicit Counted(int& count) : count(count) { ++count; }
    ~Counted() { --count; }
    int& count;
};
} // namespace

std::shared_ptr<const void> AssetLoaderForAssetBundle::LoadAsset(AssetType type, std::string_view assetName) const
{
    std::shared_ptr<const void> asset = _assetBundle->Find(type, assetName);
    // Other assets are handed out as they are; only a layout has to bring along the bundles that
    // its pictures come from.
    if (!asset || type != AssetType::Layout)
        return asset;
    struct WithPictures
    {
        std::shared_ptr<const void> layout;
        AssetLoaderForAssetBundle bundles;
    };
    const auto held = std::make_shared<const WithPictures>(std::move(asset), *this);
    // The pointer shows the layout but shares ownership of `held`, which has a copy of this loader
    // and with it the bundles. So they stay in memory until the last user lets go of the layout.
    return {held, held->layout.get()};
}

// ---- What needs what ----

void ResourceLoaderForAssetBundle::RequireManifest(ResourceLoadType loadType) const
{
    if (loadType == ResourceLoadType::STREAMING ? _streamingAssetBundleManifest : _assetBundleManifest)
        return;
    const std::string text = fmt::format("mode : {} manifest is null it may be not loaded",
                                         _resourceLoadType == ResourceLoadType::STREAMING ? "STREAMING" : "DOWNLOAD");
    LogError("{}", text);
    throw std::runtime_error(text);
}

ResourceLoaderForAssetBundle::Names ResourceLoaderForAssetBundle::DependenciesOf(const std::string& name,
                                                                                 ResourceLoadType loadType) const
{
    // The package's manifest knows nothing of bundles that are not in it.
    const bool isInPackage = loadType == ResourceLoadType::STREAMING &&
                             ResourceManager::IsKnownInStreaming(CryptoUtil::AssetBundleNameToHash(name));
    // In streaming mode a bundle outside the package is looked up in the remote manifest. While
    // the manifest that is picked is not loaded, the list is empty and nothing fails, which is why
    // loads call RequireManifest first.
    const auto& manifest = isInPackage ? _streamingAssetBundleManifest : _assetBundleManifest;
    return manifest ? manifest->AllDependencies(name) : Names();
}

// Puts each name before its dependencies and keeps only the first mention: if A needs C, and B
// needs C and D, then A and B give A, C, B, D. Dependencies are not looked up in their turn, so
// the manifest's list for a name has to be complete.
Task<ResourceLoaderForAssetBundle::Names> ResourceLoaderForAssetBundle::AddDependencies(Names assetBundleNameList,
                                                                                        ResourceLoadType loadType,
                                                                                        CancelToken ct) const
{
    constexpr int namesInOneFrame = 1000;
    Names all;
    std::set<std::string> known;
    const auto add = [&](const std::string& name)
    {
        if (known.insert(name).second)
            all.push_back(name);
    };
    int handled = 0;
    for (const std::string& name : assetBundleNameList)
    {
        add(name);
        std::ranges::for_each(DependenciesOf(name, loadType), add);
        // Long lists are spread over frames: 2500 names wait twice, after 1000 and after 2000.
        if (++handled % namesInOneFrame == 0)
            co_await NextFrame(ct);
    }
    co_return all;
}

// ---- Loading ----

Task<> ResourceLoaderForAssetBundle::LoadRemoteAssetBundleManifest(CancelToken ct)
{
    // Assigned only after the load has succeeded, so a failed one leaves the manifest that was
    // there.
    _assetBundleManifest = co_await LoadManifest(ResourceLoadType::DOWNLOAD, std::move(ct));
}

Task<> ResourceLoaderForAssetBundle::LoadStreamingAssetBundleManifest(CancelToken ct)
{
    _streamingAssetBundleManifest = co_await LoadManifest(ResourceLoadType::STREAMING, std::move(ct));
}

Task<std::shared_ptr<const AssetManifest>> ResourceLoaderForAssetBundle::LoadManifest(ResourceLoadType loadType,
                                                                                      CancelToken ct)
{
    const AssetBundles bundles = co_await LoadAssetBundleListAsync({manifestName}, loadType, true, std::move(ct));
    // Bundles are pooled under the current mode, not under `loadType`, so this one is dropped from
    // there. Without that, the next manifest load would get the pooled bundle instead of reading
    // the file. `bundles` still holds it for the line below.
    AssetBundleHolder::Unload(manifestName, _resourceLoadType);
    co_return bundles.at(manifestName)->Find<AssetManifest>(manifestName);
}

Task<ResourceLoaderForAssetBundle::AssetLoaders>
ResourceLoaderForAssetBundle::LoadAssetBundleAsync(Names assetBundleNameList, bool isNotifyDownload, CancelToken ct)
{
    AssetLoaders loaders;
    if (assetBundleNameList.empty())
        co_return loaders;
    RequireManifest(_resourceLoadType);
    Names all = co_await AddDependencies(assetBundleNameList, _resourceLoadType, ct);
    // Has to live until the loaders are made: LoaderFor finds the dependencies through weak
    // references, and a page change may have emptied the pools by then.
    const AssetBundles bundles =
        co_await LoadAssetBundleListAsync(std::move(all), _resourceLoadType, isNotifyDownload, ct);
    // Dependencies were loaded too, but only the names asked for get a loader. A repeated name
    // just replaces its own entry.
    for (const std::string& name : assetBundleNameList)
        loaders.insert_or_assign(name, LoaderFor(name, bundles.at(name)));
    co_return loaders;
}

AssetLoaderForAssetBundle ResourceLoaderForAssetBundle::LoaderFor(const std::string& assetBundleName,
                                                                  AssetBundlePtr assetBundle) const
{
    std::vector<AssetBundlePtr> needed;
    // A dependency that is not open goes into the list as null.
    for (const std::string& name : DependenciesOf(assetBundleName, _resourceLoadType))
        needed.push_back(AssetBundleHolder::FindInUse(name));
    return {std::move(assetBundle), std::move(needed)};
}

std::shared_ptr<const void> ResourceLoaderForAssetBundle::FindLoaded(AssetType type, const std::string& assetBundleName,
                                                                     std::string_view assetName) const
{
    AssetBundlePtr bundle = AssetBundleHolder::GetAssetBundle(assetBundleName, _resourceLoadType);
    // Never starts a load. A bundle that has left the pool still counts while something holds it.
    if (!bundle)
        bundle = AssetBundleHolder::FindInUse(assetBundleName);
    if (!bundle)
        return nullptr;
    // A layout goes through a loader, so that it keeps its dependencies in memory as well.
    return type == AssetType::Layout ? LoaderFor(assetBundleName, std::move(bundle)).LoadAsset(type, assetName)
                                     : bundle->Find(type, assetName);
}

/// The result holds the bundles, whatever a page change unloads meanwhile.
Task<ResourceLoaderForAssetBundle::AssetBundles>
ResourceLoaderForAssetBundle::LoadAssetBundleListAsync(Names assetBundleNameList, ResourceLoadType loadType,
                                                       bool isNotifyDownload, CancelToken ct)
{
    struct Reading
    {
        std::string name;
        bool isInPackage;
        Task<ReadBundle> read;
    };
    const ResourceLoadType mode = _resourceLoadType; // another one may begin while the downloads run
    std::set<std::string> inPackage;
    Names remote;
    for (const std::string& name : assetBundleNameList)
    {
        // In download mode the package is not asked, and all names count as remote.
        if (loadType == ResourceLoadType::STREAMING &&
            co_await ResourceManager::IsInStreaming(CryptoUtil::AssetBundleNameToHash(name), ct))
            inPackage.insert(name);
        else
            remote.push_back(name);
    }
    if (!remote.empty())
    {
        if (loadType == ResourceLoadType::STREAMING && !_assetBundleManifest)
            LogError("remote asset manifest load not ready");
        co_await DownloadMissing(std::move(remote), isNotifyDownload, ct);
    }

    // Counting begins after the downloads, so UnloadAll waits for files being read but not for a
    // slow network.
    const Counted isReading(_loadsReading);
    AssetBundles bundles;
    std::vector<Reading> readings;
    for (const std::string& name : assetBundleNameList)
    {
        // The pool is asked only now, since other loads may have opened some of the bundles during
        // the downloads.
        if (AssetBundlePtr open = AssetBundleHolder::GetAssetBundle(name, mode))
            bundles.emplace(name, std::move(open));
        else
            readings.push_back({name, inPackage.contains(name), Read(name, inPackage.contains(name))});
    }
    // All are read side by side, but only the first failure is reported.
    for (Reading& reading : readings)
    {
        const ReadBundle read = co_await std::move(reading.read);
        if (read.failure && reading.isInPackage)
            ThrowNotInPackage(reading.name);
        // GiveUpMissing returns normally. The hash is empty when the file could not be read, so
        // the check is skipped and the failure is rethrown further down.
        if (read.isMissing)
            co_await GiveUpMissing(reading.name);
        if (!read.hash.empty()) // first, since bytes that are spoilt may be what could not be opened
            co_await CheckHash(reading.name, read.hash);
        if (read.failure)
            std::rethrow_exception(read.failure);
        AssetBundleHolder::LoadAssetBundle(reading.name, read.assetBundle, mode);
        // Asked back from the pool, because another load may have put in a bundle of this name
        // first, and that one stays. So all callers share the same one.
        bundles.emplace(reading.name, AssetBundleHolder::GetAssetBundle(reading.name, mode));
    }
    // Cancelling takes effect only after all bundles are in the pool, where a later load finds
    // them.
    ct.ThrowIfCancelled();
    co_return bundles;
}

Task<> ResourceLoaderForAssetBundle::DownloadMissing(Names assetBundleNameList, bool isNotifyDownload, CancelToken ct)
{
    // All names are checked before the download begins, so an unknown one stops the load with
    // nothing fetched for it.
    for (const std::string& name : assetBundleNameList)
        if (!AssetBundleDownloadCache::IsContainHashNameInCatalog(CryptoUtil::AssetBundleNameToHash(name)))
            throw ReportNotFoundInVersionDataMap(name);
    // Forced, since the caller has already sorted out what is in the package.
    co_await Download(ToStoredNames(std::move(assetBundleNameList)), true, isNotifyDownload, std::move(ct));
}

Task<ResourceLoaderForAssetBundle::ReadBundle> ResourceLoaderForAssetBundle::Read(std::string assetBundleName,
                                                                                  bool isInPackage)
{
    const std::string path = StoredPath(assetBundleName, isInPackage);
    // Keyed by path and not by name, since a bundle may exist both in the package and in the
    // download folder. Whoever comes while the file is being read waits for the same result.
    if (const auto running = _reads.find(path); running != _reads.end())
        co_return co_await running->second;

    // The setting is read here, before the work goes to the worker, which gets only copies.
    const auto read = [=, scrambledBytes = AppSettings::Current().scrambledBytes]
    {
        ReadBundle result;
        try
        {
            std::string bytes = FileUtil::Read(path);
            // The key comes from the plain name, not from the hashed one in the path. The hash is
            // taken after this step, so it is that of the bytes as OpenNow gets them.
            CryptoUtil::Xor(bytes, SeekableXorStream::CaculateKey(assetBundleName), scrambledBytes);
            // Set before the bundle is opened, so that it reaches the caller even when opening
            // fails. For a packaged bundle it stays empty, and no check follows.
            if (!isInPackage)
                result.hash = CryptoUtil::Sha1(bytes);
            result.assetBundle = AssetBundle::OpenNow(bytes, assetBundleName);
        }
        catch (const std::exception& failure)
        {
            const auto* known = dynamic_cast<const std::system_error*>(&failure);
            result.isMissing = known && known->code() == std::errc::no_such_file_or_directory;
            // Carried in the result instead of thrown, so that the caller can first deal with a
            // missing file or a wrong hash.
            result.failure = std::current_exception();
        }
        return result;
    };
    const Task<ReadBundle> reading = OnWorker(read);
    // Entered before the wait, so that others find it, and taken out after it, so that a later
    // load reads the file anew, for instance after another download.
    _reads.emplace(path, reading);
    ReadBundle result = co_await reading;
    _reads.erase(path);
    co_return result;
}

Task<> ResourceLoaderForAssetBundle::UnloadAll(ResourceLoadType loadType, bool includeGlobal, bool force,
                                               CancelToken ct)
{
    // Tested again after each frame, since a new load may have begun reading meanwhile. Nothing
    // waits between the last test and the unloading.
    while (_loadsReading > 0)
        co_await NextFrame(ct);
    AssetBundleHolder::UnloadAll(loadType, includeGlobal, force);
}

// ---- Downloading ahead ----

Task<AssetBundleDownloadProcessInfo> ResourceLoaderForAssetBundle::GetDownloadInfoAsync(Names assetBundleNameList,
                                                                                        bool includeDependencies,
                                                                                        bool isHashList, CancelToken ct)
{
    if (includeDependencies)
    {
        RequireManifest(ResourceLoadType::DOWNLOAD);
        assetBundleNameList = co_await AddDependencies(std::move(assetBundleNameList), ResourceLoadType::DOWNLOAD, ct);
    }
    // Names have to be in their hashed form from here on, since the records go by it.
    if (!isHashList)
        assetBundleNameList =
            co_await OnWorker([names = std::move(assetBundleNameList)] { return ToStoredNames(names); });
    ct.ThrowIfCancelled();

    AssetBundleDownloadProcessInfo info;
    // Adds up what is still to come: of three bundles, one downloaded and the others of 200 and
    // 300 bytes, the count is 2 and the size 500. Names without a record are left out.
    for (const AssetBundleVersionData& record :
         AssetBundleDownloadCache::Records().GetAssetBundleVersionDataList(assetBundleNameList))
    {
        if (record.IsDownloaded())
            continue;
        ++info.totalCount;
        info.totalSize += record._fileSize;
    }
    co_return info;
}

Task<> ResourceLoaderForAssetBundle::DownloadResource(Names assetBundleNameList, bool isHashList, bool force,
                                                      bool isNotifyDownload, CancelToken ct)
{
    // Both lists keep the same order, so that index i gives the plain and the hashed name of one
    // bundle for the messages below.
    Names storedNames = assetBundleNameList;
    if (!isHashList)
        storedNames = co_await OnWorker([assetBundleNameList] { return ToStoredNames(assetBundleNameList); });
    for (std::size_t i = 0; i < storedNames.size(); ++i)
    {
        if (AssetBundleDownloadCache::Records().HasAssetVersionData(storedNames[i]))
            continue;
        LogError("Not Found : bundle name : {} bundle hash {}", assetBundleNameList[i], storedNames[i]);
        // The report goes out before the running downloads are cancelled, and the throw comes
        // last.
        const AssetBundleHashException failure = ReportNotFoundInVersionDataMap(assetBundleNameList[i]);
        AssetBundleDownloader::CancelDownload();
        throw failure;
    }
    co_await Download(std::move(storedNames), force, isNotifyDownload, std::move(ct));
}

Task<> ResourceLoaderForAssetBundle::DownloadResourceWithDependencies(Names assetBundleNameList, bool isHashList,
                                                                      bool force, bool isNotifyDownload, CancelToken ct)
{
    // The remote manifest is needed in either mode, since the dependencies are looked up for
    // downloading.
    RequireManifest(ResourceLoadType::DOWNLOAD);
    Names all = co_await AddDependencies(std::move(assetBundleNameList), ResourceLoadType::DOWNLOAD, ct);
    if (!isHashList)
        all = co_await OnWorker([all = std::move(all)] { return ToStoredNames(all); });
    // Unlike in DownloadResource, a name without a record does not stop the rest; Download leaves
    // it out.
    co_await Download(std::move(all), force, isNotifyDownload, std::move(ct));
}

Task<> ResourceLoaderForAssetBundle::Download(Names storedNames, bool force, bool isNotifyDownload, CancelToken ct)
{
    ct.ThrowIfCancelled();
    // In streaming mode a bundle that comes with the package needs no download, unless `force`
    // asks for it. In download mode the package does not count.
    const bool packageCounts = _resourceLoadType == ResourceLoadType::STREAMING && !force;
    std::vector<AssetBundleDownloader::DownloadInfoData> missing;
    // The loop runs over copies, so a record can be moved out, and a new catalog arriving during
    // the wait does no harm to it.
    for (AssetBundleVersionData& record :
         AssetBundleDownloadCache::Records().GetAssetBundleVersionDataList(storedNames))
        if (!record.IsDownloaded() &&
            !(packageCounts && co_await ResourceManager::IsInStreaming(record._assetBundleName, ct)))
            missing.emplace_back(std::move(record));
    // With nothing missing, the downloader is not called at all.
    if (!missing.empty())
        co_await AssetBundleDownloader::Download(std::move(missing), isNotifyDownload, std::move(ct));
}
