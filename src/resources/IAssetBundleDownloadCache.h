#pragma once

#include "engine/base/Task.h"
#include "resources/AssetBundleData.h"

#include <unordered_map>

/// Which bundles the device has. The records are in memory and answer at once; every change is also stored, in the way
/// of the kind that derives from this one, so that a restart finds again what came whole.
class IAssetBundleDownloadCache
{
public:
    using Records = std::unordered_map<std::string, AssetBundleVersionData>;

    /// Brings records and files in line with the catalog: new bundles get a record, changed ones and those whose file
    /// is lost or has another size count as not downloaded, files that the catalog no longer lists are deleted.
    Task<> UpdateVersionDataAndRemoveUnused(std::shared_ptr<const AssetBundleCatalog> catalog, CancelToken ct = {});

    /// Moves a received file to its place and records it. However the program ends meanwhile, a file in its place is
    /// whole and recorded. False when the file could not be moved.
    Task<bool> UpdateAssetBundleVersionFileAsDownloaded(AssetBundleVersionData writeData, std::string receivedFile);

    /// Empties the download folder. There are no records until the next comparison with a catalog.
    Task<> DeleteAll();

    bool HasAssetVersionData(const std::string& assetBundleName) const { return _records.contains(assetBundleName); }

    bool IsDownloaded(const std::string& assetBundleName) const
    {
        const auto found = _records.find(assetBundleName);
        return found != _records.end() && found->second.IsDownloaded();
    }

    /// Only for a bundle that has a record.
    Task<> ChangeDownloadStatus(std::string assetBundleName, AssetBundleDataStatus downloadStatus);

    /// Whether the bundle has a record with this content hash.
    bool IsMatchHash(const std::string& assetHashedBundlePath, std::string_view hash) const;

    /// In the order of the names, without those that have no record.
    std::vector<AssetBundleVersionData> GetAssetBundleVersionDataList(const std::vector<std::string>& targetList) const;

protected:
    ~IAssetBundleDownloadCache() = default;

    // All run on a worker, never two at the same time.
    /// Opens what is stored, anew if it was open.
    virtual Records Read() = 0;
    /// Lets go of what is stored, until the next Read.
    virtual void Release() {}
    /// After a comparison with the catalog, only records of bundles that it lists are still of use.
    virtual void Store(const std::vector<AssetBundleVersionData>& changed, const AssetBundleCatalog* listed) = 0;

private:
    struct Received
    {
        AssetBundleVersionData record;
        std::string file;
        Completion<bool> isStored;
    };

    const AssetBundleVersionData* Find(const std::string& assetBundleName) const;
    Records Compare(const AssetBundleCatalog& catalog);
    Task<> StoreReceived();
    void PutInPlace(std::vector<Received>& received);

    Records _records;
    std::vector<Received> _received;
    Semaphore _turn;
};
