/*
 * Downloads files through a queue of shared transfers, one per address. Download joins or creates
 * transfers and waits for them; StartWaiting hands them to Run, which fetches each into a
 * receiving folder, has it put in its place and then finishes, requeues, fails or gives it up. A
 * failure stops the queue until Retry, while the transfer stays registered and its waiters wait
 * on. The static queues, counts and status are shared by all requests, and delegates are called in
 * the midst of changes, so the order of the steps matters.
 */
#include "resources/AssetBundleDownloader.h"

#include "core/corelib/DirectoryUtil.h"
#include "core/corelib/VyxFilePath.h"
#include "core/corelib/VyxServiceConnectingDelegate.h"
#include "core/corelib/VyxServiceErrorDelegate.h"
#include "engine/base/Http.h"
#include "engine/base/Log.h"
#include "engine/base/Wait.h"
#include "resources/AssetBundleDownloadCache.h"
#include "resources/ReceivedFile.h"
#include "resources/ResourceManager.h"

#include <thread>

using DownloadStatus = VyxServiceConnectingDelegate::DownloadStatus;

namespace
{
// Handed to the network ahead of its turn, so that no connection waits for the next frame.
constexpr int MaxActive = 128;

/// Files live here until they are whole.
std::string ReceivingFolder()
{
    return VyxFilePath::GetLocalAssetBundleDir() + "/receiving";
}
} // namespace

// The state of one address across all its attempts. `done` ends the transfer for everybody who
// waits; `attempt` ends just the fetch that is running, after which Run may queue the transfer
// again.
struct AssetBundleDownloader::Transfer
{
    // The url is read from the member, as the parameter has been moved from by then. This needs
    // `info` to be declared before `url`.
    explicit Transfer(DownloadInfoData info) : info(std::move(info)), url(this->info.GetUrl()) {}

    const DownloadInfoData info;
    const std::string url;
    bool isNotified = false;
    // Set by Finish once the file is in its place. From then on Leave no longer gives the transfer
    // up, and Join no longer adds it to the counts.
    bool isReceived = false;
    // One for each entry in a request, so an address listed twice in one Download counts twice and
    // is left twice.
    int requestCount = 0;
    Completion<> done; // or cancelled, when nobody wants it any more

    // Of the attempt that is running.
    std::shared_ptr<HttpProgress> progress;
    CancelSource attempt;

    bool IsAssetBundle() const { return info.versionData.has_value(); }
    bool IsOver() const { return done.IsDone(); }
    /// Not once it was given up, though its file may still be on its way to its place.
    bool Counts() const { return isNotified && !IsOver(); }
    // Only for bundles; other files have no record to ask.
    std::int64_t Size() const { return info.versionData->_fileSize; }
};

/// Stands for one who waits for some transfers, and leaves them at its end.
struct AssetBundleDownloader::Request
{
    std::vector<TransferPtr> transfers;

    Request() = default;
    // A copy would leave the same transfers a second time and push their request counts too low.
    Request(const Request&) = delete;
    // Runs however Download ends, be it by completion, cancellation or an exception, so that no
    // request count stays behind.
    ~Request()
    {
        for (const TransferPtr& transfer : transfers)
            Leave(transfer);
    }
};

std::string AssetBundleDownloader::DownloadInfoData::GetUrl() const
{
    return versionData ? ResourceManager::GetAssetBundleUrl(versionData->_assetBundleName) : fileDataInfo.url;
}

void AssetBundleDownloader::Init()
{
    VyxFilePath::Init(false);
    // Removes what an earlier run left half received. The file numbers in Fetch begin at 1 again
    // with each start of the program.
    DirectoryUtil::TrancateDirctory(ReceivingFolder());
    Http::SetFileTransfersAtOnce(static_cast<int>(std::thread::hardware_concurrency()));
}

void AssetBundleDownloader::SetUp(int processCount, int requestTimeout)
{
    Http::SetFileTransfersAtOnce(processCount);
    _requestTimeout = requestTimeout;
}

Task<> AssetBundleDownloader::Download(std::vector<DownloadInfoData> downloadInfoDataList, bool isNotifyDownload,
                                       CancelToken ct)
{
    // Checked before anything is joined, so a request that is already cancelled reports no start.
    ct.ThrowIfCancelled();
    Request request;
    for (DownloadInfoData& info : downloadInfoDataList)
        request.transfers.push_back(Join(std::move(info), isNotifyDownload));
    // Begins after the whole list has joined, so that the totals cover all its files before the
    // first one runs.
    StartWaiting();
    for (const TransferPtr& transfer : request.transfers)
        co_await transfer->done.Wait(ct);
}

AssetBundleDownloader::TransferPtr AssetBundleDownloader::Join(DownloadInfoData info, bool isNotifyDownload)
{
    // Only FINISH is left here. In the ERROR state a new transfer queues up but does not begin
    // before Retry.
    if (_runningStatus == RunningStatus::FINISH)
        _runningStatus = RunningStatus::RUNNING;

    auto transfer = std::make_shared<Transfer>(std::move(info));
    // emplace keeps an existing entry; the new object is then dropped in favour of the registered
    // one.
    const auto [entry, isNew] = _registered.emplace(transfer->url, transfer);
    if (isNew)
        _waiting.push_back(transfer);
    else
        transfer = entry->second;
    ++transfer->requestCount;
    // Finish has already passed the point where it counts a received file as done. Noticed now,
    // the file would raise the total by 1 and the done count by 0.
    if (isNotifyDownload && !transfer->isReceived)
        Notify(*transfer);
    return transfer;
}

/// With nobody left who wants it, a transfer ends.
void AssetBundleDownloader::Leave(const TransferPtr& transfer)
{
    // With two requests for one address, the first to leave lowers the count to 1 and the transfer
    // goes on; the second ends it.
    if (--transfer->requestCount > 0 || transfer->isReceived)
        return;
    // The pointers are compared because after CancelDownload the same address may belong to a
    // newer transfer, which must not be given up here.
    const auto registered = _registered.find(transfer->url);
    if (registered == _registered.end() || registered->second != transfer) // it is over, or about to be cancelled
        return;
    GiveUp(transfer);
}

// The totals are lowered before Unregister, because that may reset them to zero and a later -1
// would remain. `done` is cancelled before the attempt, so that Run finds the transfer over and
// does not requeue it. An entry still in the waiting or failed list is skipped when its turn
// comes.
void AssetBundleDownloader::GiveUp(const TransferPtr& transfer)
{
    if (transfer->isNotified)
        Count(*transfer, -1);
    Unregister(*transfer);
    transfer->done.Cancel();
    transfer->attempt.Cancel();
}

void AssetBundleDownloader::Notify(Transfer& transfer)
{
    // A transfer is counted once, however many requests ask for notice.
    if (std::exchange(transfer.isNotified, true))
        return;
    ++_notifiedCount;
    Count(transfer, 1);
    if (_runningStatus == RunningStatus::ERROR)
        return; // the retry will report it
    // Only the first noticed transfer of a batch reports a start; later ones join the batch
    // silently.
    if (!std::exchange(_isNotified, true))
        VyxServiceConnectingDelegate::Invoke(DownloadStatus::DOWNLOAD_START);
}

void AssetBundleDownloader::Count(const Transfer& transfer, int sign)
{
    if (transfer.IsAssetBundle())
    {
        _assetBundleProcess.totalCount += sign;
        _assetBundleProcess.totalSize += sign * transfer.Size();
    }
    else
        _rawAssetProcess.totalCount += sign;
}

void AssetBundleDownloader::CountDone(const Transfer& transfer)
{
    if (transfer.IsAssetBundle())
    {
        ++_assetBundleProcess.downloadedCount;
        _assetBundleProcess.downloadedSize += transfer.Size();
    }
    else
        ++_rawAssetProcess.progress;
}

AssetBundleDownloadProcessInfo AssetBundleDownloader::GetAssetBundleDownloadProcessInfo()
{
    // Finished bundles are in the stored sums, running ones are added here by their fraction: 1000
    // bytes at 0.25 add 250. Run takes a transfer out of the active set before its full size is
    // counted, so nothing counts twice.
    AssetBundleDownloadProcessInfo info = _assetBundleProcess;
    for (const TransferPtr& transfer : _active)
        if (transfer->Counts() && transfer->IsAssetBundle())
            info.downloadedSize += std::llround(transfer->progress->Fraction() * static_cast<double>(transfer->Size()));
    return info;
}

RawAssetDownloadProcessInfo AssetBundleDownloader::GetRawAssetDownloadProcessInfo()
{
    // Progress is in files: two finished and one at half make 2.5.
    RawAssetDownloadProcessInfo info = _rawAssetProcess;
    for (const TransferPtr& transfer : _active)
        if (transfer->Counts() && !transfer->IsAssetBundle())
            info.progress += transfer->progress->Fraction();
    return info;
}

void AssetBundleDownloader::StartWaiting()
{
    // All conditions are tested again each round, since Run can fill the active set or change the
    // status.
    while (_runningStatus == RunningStatus::RUNNING && !_waiting.empty() && _active.size() < MaxActive)
    {
        // Taken off the queue before Run begins, because Run itself calls StartWaiting at its end.
        const TransferPtr next = std::move(_waiting.front());
        _waiting.pop_front();
        if (!next->IsOver())
            Run(next).Forget();
    }
}

Task<> AssetBundleDownloader::Run(TransferPtr transfer)
{
    // A fresh source, as the previous one may have been cancelled by Retry and would end this
    // attempt at once.
    transfer->attempt = {};
    transfer->progress = std::make_shared<HttpProgress>();
    _active.insert(transfer);
    bool isReceived = false;
    bool isAborted = false;
    try
    {
        isReceived = co_await Fetch(transfer);
    }
    catch (const Cancelled&)
    {
        isAborted = true;
    }
    catch (const std::exception& failure)
    {
        LogError("{}: {}", transfer->url, failure.what());
    }
    // Comes before the outcome is handled: the slot is free for the next transfer, and Finish can
    // count the full size.
    _active.erase(transfer);

    if (isAborted && !transfer->attempt.IsCancelled())
        co_return; // the engine shuts down
    // A received file wins even if its attempt was cancelled meanwhile. An aborted transfer that
    // is not over was cut off by Retry and queues again; a real failure stops the queue unless the
    // bundle is outdated.
    if (isReceived)
        Finish(transfer).Forget();
    else if (isAborted && !transfer->IsOver())
        _waiting.push_back(transfer);
    else if (!transfer->IsOver())
        IsOutdated(transfer->info) ? GiveUp(transfer) : Fail(transfer);
    StartWaiting();
}

/// A new catalog lists another content, so that no retry could bring the bundle to its place.
bool AssetBundleDownloader::IsOutdated(const DownloadInfoData& info)
{
    const IAssetBundleDownloadCache& records = AssetBundleDownloadCache::Records();
    // Files without a record are never outdated. A bundle is when its record is gone or holds
    // another hash.
    return info.versionData &&
           !(records.HasAssetVersionData(info.versionData->_assetBundleName) &&
             records.IsMatchHash(info.versionData->_assetBundleName, info.versionData->_fileContentHash));
}

/// False when the transfer failed.
Task<bool> AssetBundleDownloader::Fetch(TransferPtr transfer)
{
    // Each attempt writes to a file of its own, so a retry never shares one with the attempt it
    // replaces.
    static int number = 0;
    const std::string file = fmt::format("{}/{}", ReceivingFolder(), ++number);
    const HttpResponse response = co_await Http::Send({.url = transfer->url,
                                                       .timeout = static_cast<double>(_requestTimeout),
                                                       .targetFile = file,
                                                       .progress = transfer->progress},
                                                      transfer->attempt.Token());
    // A size of 0 switches the length check off; so it is for files that are not bundles and for
    // records without a size.
    const std::int64_t size = transfer->IsAssetBundle() ? transfer->Size() : 0;
    if (!response.IsGood())
        LogWarning("{}: {}", transfer->url, response.errorText);
    else if (size > 0 && response.received != size)
        LogWarning("{} has {} bytes instead of {}", transfer->url, response.received, size);
    else if (co_await PutInPlace(transfer->info, file))
        co_return true;

    std::error_code isGone;
    // The error code keeps a failed removal from throwing, so the result is still a plain false.
    std::filesystem::remove(file, isGone);
    co_return false;
}

Task<bool> AssetBundleDownloader::PutInPlace(DownloadInfoData info, std::string receivedFile)
{
    // A bundle goes through the record store, which takes both the record and the received file;
    // another file is just moved to its path.
    if (info.versionData)
        co_return co_await AssetBundleDownloadCache::Records().UpdateAssetBundleVersionFileAsDownloaded(
            *info.versionData, std::move(receivedFile));
    co_return MoveReceivedFile(receivedFile, info.fileDataInfo.localSavePath);
}

Task<> AssetBundleDownloader::Finish(TransferPtr transfer)
{
    // The transfer may have been given up or cancelled while its file was being put in place.
    if (transfer->IsOver())
        co_return;
    transfer->isReceived = true;
    if (transfer->isNotified)
        CountDone(*transfer);
    if (transfer->IsAssetBundle())
        VyxServiceConnectingDelegate::FileDownloadedInvoke(transfer->info.versionData->_assetBundleName);
    // With the last file the counts begin anew; the download screen's update of this frame has to see them complete.
    co_await Frames(2);
    // Things may have been cancelled during the two frames. Unregistering then could erase a newer
    // transfer of the same address and lower the notified count wrongly.
    if (transfer->IsOver())
        co_return;
    Unregister(*transfer);
    transfer->done.Set();
}

// The transfer stays registered and `done` stays open, which is why its waiters wait on. If three
// running transfers fail, all three are kept for Retry, but only the first is reported.
void AssetBundleDownloader::Fail(const TransferPtr& transfer)
{
    _failed.push_back(transfer);
    if (std::exchange(_runningStatus, RunningStatus::ERROR) == RunningStatus::ERROR)
        return;
    VyxServiceConnectingDelegate::Invoke(DownloadStatus::DOWNLOAD_ERROR);
    VyxServiceErrorDelegate::InvokeResourceErrorDelegate(
        {VyxEnum::ResourceManagerErrorType::DOWNLOAD_ERROR, "download error"});
}

void AssetBundleDownloader::Unregister(const Transfer& transfer)
{
    _registered.erase(transfer.url);
    // The flag counts as 1 or 0, so transfers without notice leave the count alone.
    _notifiedCount -= transfer.isNotified;
    if (_notifiedCount == 0)
        EndBatch();
    // Tested after EndBatch, whose listeners may have registered new transfers; the status then
    // must not become FINISH.
    if (_registered.empty())
        _runningStatus = RunningStatus::FINISH;
}

void AssetBundleDownloader::EndBatch()
{
    // The flag is cleared before the call, so that a download begun by a listener reports a start
    // of its own.
    if (std::exchange(_isNotified, false))
        VyxServiceConnectingDelegate::Invoke(DownloadStatus::DOWNLOAD_END);
    if (_notifiedCount > 0) // one who heard of it has asked for more
        return;
    _assetBundleProcess = {};
    _rawAssetProcess = {};
}

// The failed transfers are queued first, then the running ones are cancelled so that Run queues
// them as well. That loop goes over a copy of the active set, because Run erases from the set
// itself.
void AssetBundleDownloader::Retry()
{
    if (_runningStatus != RunningStatus::ERROR)
        return;
    _runningStatus = RunningStatus::RUNNING;
    _isNotified = true; // whoever hears of a retry waits for its end, and would wait for another one after a start
    VyxServiceConnectingDelegate::Invoke(DownloadStatus::DOWNLOAD_RETRY);
    for (const TransferPtr& transfer : std::exchange(_failed, {}))
    {
        // Given up since it failed; nobody waits for it.
        if (transfer->IsOver())
            continue;
        Notify(*transfer);
        _waiting.push_back(transfer);
    }
    // Nothing noticed is left to run, so the retry just reported gets its end at once.
    if (_notifiedCount == 0)
        EndBatch();
    // One that hangs gets a new connection too. Run puts them back among the waiting.
    for (const TransferPtr& transfer : std::set(_active))
        transfer->attempt.Cancel();
    StartWaiting();
}

// The shared state is emptied before anyone is told, so that a listener or waiter who begins a new
// download starts from a clean state that this call does not wipe. With the registry empty, Leave
// finds nothing to give up. The active set is left alone, as each Run removes its own entry.
void AssetBundleDownloader::CancelDownload()
{
    const auto registered = std::exchange(_registered, {});
    _waiting.clear();
    _failed.clear();
    _notifiedCount = 0;
    _isNotified = false;
    _assetBundleProcess = {};
    _rawAssetProcess = {};
    _runningStatus = RunningStatus::FINISH;
    VyxServiceConnectingDelegate::Invoke(DownloadStatus::DOWNLOAD_CANCEL);
    for (const auto& [url, transfer] : registered)
    {
        transfer->done.Cancel();
        transfer->attempt.Cancel();
    }
}

// The given hash is compared with the recorded one; the file itself is not read here. The record
// is reverted before the exception leaves, so a caller who catches it already finds the bundle
// marked as not downloaded.
Task<> AssetBundleDownloader::CheckHash(std::string assetBundleName, std::string assetHashedBundlePath,
                                        std::string hash, std::string localPath)
{
    if (AssetBundleDownloadCache::Records().IsMatchHash(assetHashedBundlePath, hash))
        co_return;
    std::filesystem::remove(localPath);
    co_await RevertDownloadMap(assetHashedBundlePath);
    throw AssetBundleHashException("hash error assetBundleName : " + assetBundleName +
                                   " path : " + assetHashedBundlePath + " hash:" + hash);
}

Task<> AssetBundleDownloader::RevertDownloadMap(std::string assetHashedBundlePath)
{
    IAssetBundleDownloadCache& records = AssetBundleDownloadCache::Records();
    // A name without a record is passed over, and no record is created for it.
    if (records.HasAssetVersionData(assetHashedBundlePath))
        co_await records.ChangeDownloadStatus(assetHashedBundlePath, AssetBundleDataStatus::NONE);
}
