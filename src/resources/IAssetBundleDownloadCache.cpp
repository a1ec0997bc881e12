/*
 * Keeps three things in step: the records in memory, the stored records and the bundle files. Each
 * change waits for `_turn` and does its disk work on a worker, while lookups read `_records` at
 * once. A comparison with the catalog has to come before downloads can be recorded, because a
 * received file counts only if a record with its hash exists. Received files gather in `_received`
 * and are stored in batches, and every caller waits for the result of its own file.
 */
#include "resources/IAssetBundleDownloadCache.h"

#include "core/corelib/VyxFilePath.h"
#include "engine/base/Log.h"
#include "engine/base/Worker.h"
#include "resources/ReceivedFile.h"

namespace
{
std::string PathOf(const std::string& storedName)
{
    return VyxFilePath::GetLocalAssetBundleDir() + "/" + storedName;
}

/// With their sizes in bytes.
std::unordered_map<std::string, std::uintmax_t> StoredFiles()
{
    std::unordered_map<std::string, std::uintmax_t> files;
    for (const auto& folder : std::filesystem::directory_iterator(VyxFilePath::GetLocalAssetBundleDir()))
    {
        const std::string folderName = folder.path().filename();
        // Files lie one level down, in folders with names of two characters, and the key "ab/rest"
        // is the stored name as the records have it. Whatever else is in the download folder is
        // left out here, so the comparison does not delete it.
        if (folderName.size() != 2 || !folder.is_directory())
            continue;
        for (const auto& file : std::filesystem::directory_iterator(folder))
            if (std::string name = folderName + "/" + file.path().filename().string(); IsStoredName(name))
            {
                std::error_code isNoFile; // then its size is that of no record
                files.emplace(std::move(name), file.file_size(isNoFile));
            }
    }
    return files;
}
} // namespace

Task<> IAssetBundleDownloadCache::UpdateVersionDataAndRemoveUnused(std::shared_ptr<const AssetBundleCatalog> catalog,
                                                                   CancelToken ct)
{
    const auto turn = co_await _turn.Take();
    // Cancelling works only until the turn comes. Once begun, the comparison runs to its end, so
    // that memory and disk agree afterwards.
    ct.ThrowIfCancelled();
    // The old records go on answering until the new ones are complete, and they stay if the
    // comparison throws.
    _records = co_await OnWorker([this, catalog] { return Compare(*catalog); });
}

Task<> IAssetBundleDownloadCache::DeleteAll()
{
    const auto turn = co_await _turn.Take();
    // Cleared before the files go, so that no lookup calls a bundle downloaded while its file is
    // being deleted.
    _records.clear();
    co_await OnWorker(
        [this]
        {
            Release();
            std::filesystem::remove_all(VyxFilePath::GetLocalAssetBundleDir());
            // Made anew at once, since StoredFiles iterates over this folder and would throw if it
            // were missing.
            std::filesystem::create_directories(VyxFilePath::GetLocalAssetBundleDir());
        });
}

IAssetBundleDownloadCache::Records IAssetBundleDownloadCache::Compare(const AssetBundleCatalog& catalog)
{
    Records records = Read();
    const auto files = StoredFiles();
    // A download does not wait for the disk, so a power cut soon after it leaves files empty or cut off.
    const auto isWhole = [&files](const AssetBundleVersionData& record)
    {
        const auto file = files.find(record._assetBundleName);
        // A recorded size of 0 or less says nothing, so the file only has to exist. Otherwise a
        // record of 5000 bytes with a file of 4096 counts as lost.
        return file != files.end() && (record._fileSize <= 0 || std::cmp_equal(file->second, record._fileSize));
    };

    std::vector<AssetBundleVersionData> changed;
    records.reserve(catalog.size());
    for (const auto& [name, row] : catalog)
    {
        // Only a new name takes the catalog's row here; a known record stays as it was read, so
        // that its hash can be compared below.
        const auto [entry, isNew] = records.try_emplace(name, row);
        AssetBundleVersionData& record = entry->second;
        const bool isLost = record.IsDownloaded() && !isWhole(record);
        if (!isNew && !isLost && record._fileContentHash == row.fileContentHash)
            continue;
        record = AssetBundleVersionData(row);
        changed.push_back(record);
    }
    // Stored before the files are deleted: if the program ends in between, files without a record
    // are left, and the next comparison removes them.
    Store(changed, &catalog);

    for (const auto& [name, size] : files)
        if (!catalog.contains(name))
            std::filesystem::remove(PathOf(name));
    return records;
}

Task<bool> IAssetBundleDownloadCache::UpdateAssetBundleVersionFileAsDownloaded(AssetBundleVersionData writeData,
                                                                               std::string receivedFile)
{
    const Completion<bool> isStored;
    _received.push_back({std::move(writeData), std::move(receivedFile), isStored});
    // Only the entry that finds the list empty starts a batch. If B and C arrive while A's batch
    // waits for its turn, they go along with it; D, arriving once the list has been taken, starts
    // the next one.
    if (_received.size() == 1)
        StoreReceived().Forget();
    co_return co_await isStored.Wait();
}

/// All that came in while the last ones were being stored go together: a transaction costs more than a record.
Task<> IAssetBundleDownloadCache::StoreReceived()
{
    const auto turn = co_await _turn.Take();
    // Taken after the turn has come, not before, so that the batch includes what arrived during
    // the wait.
    const auto received = std::make_shared<std::vector<Received>>(std::exchange(_received, {}));
    // Meanwhile a new catalog may have asked for another version.
    for (Received& one : *received)
        one.record._status = IsMatchHash(one.record._assetBundleName, one.record._fileContentHash)
                                 ? AssetBundleDataStatus::DOWNALODED
                                 : AssetBundleDataStatus::NONE;
    try
    {
        co_await OnWorker([this, received] { PutInPlace(*received); });
    }
    catch (const std::exception& failure)
    {
        LogError("downloaded bundles cannot be recorded: {}", failure.what());
        // One failure on disk fails the whole batch, and each of its callers gets false.
        for (Received& one : *received)
            one.record._status = AssetBundleDataStatus::NONE;
    }
    // Memory says downloaded only after the disk does. `at` finds each record, since the hash
    // matched above and the turn has kept the records from being replaced since.
    for (const Received& one : *received)
        if (one.record.IsDownloaded())
            _records.at(one.record._assetBundleName)._status = AssetBundleDataStatus::DOWNALODED;
    // The callers wake last, when the records already show their bundles as downloaded.
    for (const Received& one : *received)
        one.isStored.Set(one.record.IsDownloaded());
}

/// A record without its file is noticed at the next start, a file without its record would be fetched again, and an old
/// file under a new record would pass for the new one. Hence this order.
void IAssetBundleDownloadCache::PutInPlace(std::vector<Received>& received)
{
    std::vector<AssetBundleVersionData> records;
    for (const Received& one : received)
    {
        if (!one.record.IsDownloaded())
            continue;
        // It is no error when there is no older file.
        std::filesystem::remove(PathOf(one.record._assetBundleName));
        records.push_back(one.record);
    }
    Store(records, nullptr);

    std::vector<AssetBundleVersionData> unmoved;
    for (Received& one : received)
    {
        if (!one.record.IsDownloaded() || MoveReceivedFile(one.file, PathOf(one.record._assetBundleName)))
            continue;
        // The record was stored as downloaded above, so a failed move has to take that back with a
        // second Store.
        one.record._status = AssetBundleDataStatus::NONE;
        unmoved.push_back(one.record);
    }
    if (!unmoved.empty())
        Store(unmoved, nullptr);
}

Task<> IAssetBundleDownloadCache::ChangeDownloadStatus(std::string assetBundleName,
                                                       AssetBundleDataStatus downloadStatus)
{
    const auto turn = co_await _turn.Take();
    // Throws std::out_of_range for a name without a record, before anything has changed.
    AssetBundleVersionData& record = _records.at(assetBundleName);
    record._status = downloadStatus;
    // The lambda gets a copy of the record, so the worker does not read the map that lookups use.
    co_await OnWorker([this, record] { Store({record}, nullptr); });
}

const AssetBundleVersionData* IAssetBundleDownloadCache::Find(const std::string& assetBundleName) const
{
    // The pointer leads into `_records` and is good only until a comparison or DeleteAll replaces
    // them, which is why the list below is made of copies.
    const auto found = _records.find(assetBundleName);
    if (found != _records.end())
        return &found->second;
    LogError("not found {} in VersionDataListCache", assetBundleName);
    return nullptr;
}

bool IAssetBundleDownloadCache::IsMatchHash(const std::string& assetHashedBundlePath, std::string_view hash) const
{
    const AssetBundleVersionData* record = Find(assetHashedBundlePath);
    return record && record->_fileContentHash == hash;
}

std::vector<AssetBundleVersionData>
IAssetBundleDownloadCache::GetAssetBundleVersionDataList(const std::vector<std::string>& targetList) const
{
    std::vector<AssetBundleVersionData> list;
    list.reserve(targetList.size());
    // A name that is listed twice gives its record twice.
    for (const std::string& name : targetList)
        if (const AssetBundleVersionData* record = Find(name))
            list.push_back(*record);
    return list;
}
