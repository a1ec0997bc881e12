#pragma once

#include "engine/base/Task.h"
#include "resources/AssetBundleData.h"

#include <deque>
#include <set>
#include <stdexcept>

/// A bundle's content is not what the catalog says.
struct AssetBundleHashException : std::runtime_error
{
    using std::runtime_error::runtime_error;
};

/// How far the bundles are that are being downloaded with notice. Files that are asked for meanwhile are added; it
/// begins anew when none of them is left.
struct AssetBundleDownloadProcessInfo
{
    std::int64_t totalSize = 0; // bytes
    int totalCount = 0;
    std::int64_t downloadedSize = 0;
    int downloadedCount = 0;
};

/// The same for other files, counted in files.
struct RawAssetDownloadProcessInfo
{
    int totalCount = 0;
    float progress = 0;
};

/// Fetches bundles and other files, several at a time and each address once, however many ask for it. After a failure
/// it begins no more transfers and waits for Retry or CancelDownload; those who wait for a failed file wait on.
///
/// A file appears in its place when it is whole, also when the program ends in between.
class AssetBundleDownloader
{
public:
    enum class RunningStatus : int
    {
        RUNNING = 0,
        ERROR = 1,
        FINISH = 2,
    };

    struct FileDataInfo
    {
        std::string url;
        std::string localSavePath;
    };

    /// What to download: a bundle by its record, or any other file.
    struct DownloadInfoData
    {
        explicit DownloadInfoData(AssetBundleVersionData bundle) : versionData(std::move(bundle)) {}
        explicit DownloadInfoData(FileDataInfo file) : fileDataInfo(std::move(file)) {}

        std::optional<AssetBundleVersionData> versionData;
        FileDataInfo fileDataInfo;

        std::string GetUrl() const;
    };

    /// At start, before the first download.
    static void Init();
    /// How many transfers run at a time, and after how many seconds one counts as failed.
    static void SetUp(int processCount, int requestTimeout);

    /// Done when all are in their places. Those with notice are counted and reported.
    static Task<> Download(std::vector<DownloadInfoData> downloadInfoDataList, bool isNotifyDownload,
                           CancelToken ct = {});

    /// After a failure: begins the failed transfers anew, with notice, and those that are running too.
    static void Retry();

    /// Ends everything; whoever waits is cancelled.
    static void CancelDownload();

    /// Looks at a downloaded bundle before it is opened: `hash` is that of its unscrambled bytes. A wrong one is
    /// deleted, counts as not downloaded from then on, and fails with AssetBundleHashException.
    static Task<> CheckHash(std::string assetBundleName, std::string assetHashedBundlePath, std::string hash,
                            std::string localPath);

    /// The bundle counts as not downloaded from now on.
    static Task<> RevertDownloadMap(std::string assetHashedBundlePath);

    static RunningStatus GetRunningStatus() { return _runningStatus; }
    static AssetBundleDownloadProcessInfo GetAssetBundleDownloadProcessInfo();
    static RawAssetDownloadProcessInfo GetRawAssetDownloadProcessInfo();

private:
    /// One address, whoever asked for it.
    struct Transfer;
    using TransferPtr = std::shared_ptr<Transfer>;
    struct Request;

    static TransferPtr Join(DownloadInfoData info, bool isNotifyDownload);
    static void Leave(const TransferPtr& transfer);
    static void GiveUp(const TransferPtr& transfer);
    static void Notify(Transfer& transfer);
    static void Count(const Transfer& transfer, int sign);
    static void CountDone(const Transfer& transfer);

    static void StartWaiting();
    static Task<> Run(TransferPtr transfer);
    static bool IsOutdated(const DownloadInfoData& info);
    static Task<bool> Fetch(TransferPtr transfer);
    static Task<bool> PutInPlace(DownloadInfoData info, std::string receivedFile);
    static Task<> Finish(TransferPtr transfer);
    static void Fail(const TransferPtr& transfer);
    static void Unregister(const Transfer& transfer);
    static void EndBatch();

    inline static int _requestTimeout = 120;
    inline static RunningStatus _runningStatus = RunningStatus::FINISH;
    inline static AssetBundleDownloadProcessInfo _assetBundleProcess;
    inline static RawAssetDownloadProcessInfo _rawAssetProcess;

    inline static std::map<std::string, TransferPtr> _registered; // by address
    inline static int _notifiedCount = 0;                         // of the registered ones
    inline static bool _isNotified = false; // a start or a retry was reported, and its end not yet

    inline static std::deque<TransferPtr> _waiting;
    inline static std::set<TransferPtr> _active;
    inline static std::vector<TransferPtr> _failed;
};
