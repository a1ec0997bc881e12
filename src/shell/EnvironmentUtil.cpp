/*
 * Brings the game from a bare start to a playable state and reports what goes wrong on the way.
 * Prepare runs the steps in a fixed order: server addresses, version numbers, checked local files,
 * master data, then the resource manager and device settings. Later steps read what earlier ones
 * stored in shared managers, so the order matters. PrepareEnvironment wraps this and decides what
 * the player, the crash report and the caller learn of a failure.
 */
#include "shell/EnvironmentUtil.h"

#include "api/client/HttpManager.h"
#include "api/endpoints/ResourceRequests.h"
#include "api/localsave/LocalSaveDeviceInfo.h"
#include "api/localsave/LocalSavePlayerInfo.h"
#include "api/localsave/LocalSaveSetting.h"
#include "controls/sound/SoundManager.h"
#include "core/corelib/CryptoUtil.h"
#include "core/corelib/FileUtil.h"
#include "core/corelib/VyxFilePath.h"
#include "core/util/AppSettings.h"
#include "core/util/StringUtil.h"
#include "core/util/YarboEnvironment.h"
#include "engine/base/Http.h"
#include "engine/base/Wait.h"
#include "engine/base/Worker.h"
#include "masterdata/Constant.h"
#include "masterdata/MasterDataCache.h"
#include "resources/ResourceManager.h"
#include "shell/YarboIndicatorManager.h"
#include "shell/YarboInitialStatusManager.h"
#include "shell/notice/NotificationManager.h"
#include "shell/popup/SimpleErrorPopup.h"
#include "shell/services/AppBackendManager.h"

#include <thread>

namespace
{

constexpr double hashTimeOut = 10;

/// A file is not what the server says it is, even after it was fetched anew.
struct BundleCatalogHashCheckException : std::runtime_error
{
    using std::runtime_error::runtime_error;
};

// Throws on a bad response, so that the body of an error page is never compared as if it were a
// hash.
Task<std::string> GetText(std::string url)
{
    const HttpResponse response = co_await Http::Send({.url = url, .timeout = hashTimeOut});
    if (!response.IsGood())
        throw std::runtime_error(url + ": " + response.errorText);
    co_return response.body;
}

// Reading and hashing a whole file would hold up the calling thread, so a worker does it. The
// lambda owns a copy of the path because this function returns before the work is done.
Task<std::string> GetLocalFileHash(std::string path)
{
    return OnWorker([path] { return CryptoUtil::Sha1(FileUtil::Read(path)); });
}

/// Whoever waits is let go when this ends, however it ends.
struct IndicatorOff
{
    ~IndicatorOff() { YarboIndicatorManager::Instance()->Hide(true); }
};

} // namespace

Task<> EnvironmentUtil::PrepareEnvironment(bool showErrorPopup)
{
    // The handlers only note the failure, because co_await is not allowed inside a catch block and
    // the popup has to be awaited.
    std::exception_ptr failure;
    std::string message;
    bool isHashError = false;
    try
    {
        // Lives only inside the try block, so the indicator is already hidden when the error popup
        // opens below.
        const IndicatorOff indicatorOff;
        co_await Prepare();
        co_return;
    }
    catch (const Cancelled&)
    {
        throw; // the player was told, or left
    }
    catch (const BundleCatalogHashCheckException& error)
    {
        failure = std::current_exception();
        message = error.what();
        isHashError = true;
    }
    catch (const std::exception& error)
    {
        failure = std::current_exception();
        message = error.what();
    }

    // A hash mismatch shows its own message, while other failures show a general text and keep
    // their details for the report.
    if (showErrorPopup)
        co_await ShowError(isHashError ? message : "初期化に失敗しました", !isHashError);
    // Hash mismatches are not reported. For the rest the player id is attached first, so that the
    // report carries it; on a first start there may be none yet.
    if (!isHashError)
    {
        if (const std::string& playerId = LocalSavePlayerInfo::Instance().playerId; !StringUtil::IsBlank(playerId))
            AppBackendManager::Instance().SetCrashReportUserId(playerId);
        AppBackendManager::Instance().SendException(message);
    }
    // Without a popup nobody has told the player, so the caller gets the original exception with
    // its type. After a popup it gets Cancelled instead.
    if (!showErrorPopup)
        std::rethrow_exception(failure);
    LogWarning("the game could not be prepared: {}", message);
    throw Cancelled(); // the player was told
}

// Ends once the popup is set up and does not wait for the player to close it.
Task<> EnvironmentUtil::ShowError(std::string message, bool isInit)
{
    const auto popup = co_await OpenPopup<SimpleErrorPopup>();
    popup->SetTitleMessage("エラー", message, isInit);
    popup->SetButtonType(SimpleErrorPopup::ShowButtonType::CLOSE);
}

Task<> EnvironmentUtil::Prepare()
{
    YarboInitialStatusManager::Instance().isEnvironmentPrepared = false; // should it fail, the next tap tries again
    co_await YarboEnvironment::Prepare();
    const YarboEnvironment::Environment& environment = YarboEnvironment::data;
    // Has to come before the version request below, which goes to this server.
    HttpManager::Init(environment.apiServerUrl, AppSettings::Current().serverPublicKey);
    LocalSaveDeviceInfo::Instance().CreateDeviceIdIfNotExists();

    const auto versions = co_await ResourceVersionRequest().Post({});
    // Guards the front() below, which is undefined on an empty list.
    if (versions->client_version.empty())
        throw std::runtime_error("the server names no version");
    // Both addresses must be set before the files are fetched, since PrepareMasterDataAndAssets
    // asks ResourceManager for the full download addresses.
    ResourceManager::SetAssetBundleBaseUrl(environment.resourceUrl);
    ResourceManager::SetMasterDataUrl(environment.masterDataUrl);
    const ClientVersionModel& version = versions->client_version.front();
    co_await PrepareMasterDataAndAssets(version.masterVersion, version.resourceVersion);
    co_await MasterDataCache::LoadMasterData();
    co_await NextFrame();

    SetupDownloadProcess();
    co_await ResourceManager::UpdateVersionDataAndRemoveUnused();
    co_await ResourceManager::PrepareStreamingAssetInfo();
    co_await ResourceManager::LoadRemoteAssetBundleManifest();
    HttpManager::SetTimeOut(Constant::API_REQUEST_TIMEOUT());
    // Set only after every awaited step has succeeded; an exception earlier leaves it false.
    YarboInitialStatusManager::Instance().isEnvironmentPrepared = true;

    if (auto* sound = SoundManager::Instance())
    {
        const LocalSaveSetting& setting = LocalSaveSetting::Instance();
        sound->bgmController->SetVolume(setting.bgm);
        sound->seController->SetVolume(setting.se);
        sound->voiceController->SetVolume(setting.voice);
    }
    NotificationManager::Instance()->Initialize();
}

Task<> EnvironmentUtil::PrepareMasterDataAndAssets(std::string masterVersion, std::string resourceVersion)
{
    const YarboEnvironment::Environment& environment = YarboEnvironment::data;
    std::vector<Task<std::string>> hashes;
    hashes.push_back(GetText(environment.masterDataUrl + "/" + masterVersion + "/all.bytes.hash"));
    hashes.push_back(GetText(environment.resourceUrl + "/" + resourceVersion + "/Android/catalog.bytes.hash"));
    // The results keep the order of the tasks: remote[0] belongs to the master data, remote[1] to
    // the catalog.
    const std::vector<std::string> remote = co_await WhenAll(std::move(hashes));

    co_await DownloadAndCheckHash(ResourceManager::GetMasterDataUrl(), remote[0],
                                  VyxFilePath::GetLocalMasterDataFilePath());
    co_await DownloadAndCheckHash(ResourceManager::GetCatalogUrl(), remote[1], VyxFilePath::GetLocalCatalogFilePath());
}

// Downloads at most twice. A missing file is fetched first, and any file whose hash differs is
// fetched once more, which covers both an outdated copy and a damaged download. A second mismatch
// throws.
Task<> EnvironmentUtil::DownloadAndCheckHash(std::string remoteFileUrl, std::string remoteHash,
                                             std::string localFilePath)
{
    if (!std::filesystem::exists(localFilePath))
        co_await ResourceManager::DownloadFile(remoteFileUrl, localFilePath);
    // The texts are compared exactly, so the server's hash must be written just as Sha1 writes it,
    // without a line break at the end.
    if (co_await GetLocalFileHash(localFilePath) == remoteHash)
        co_return;
    co_await ResourceManager::DownloadFile(remoteFileUrl, localFilePath);
    if (co_await GetLocalFileHash(localFilePath) != remoteHash)
        throw BundleCatalogHashCheckException(remoteFileUrl + "ハッシュ値が異なります");
}

void EnvironmentUtil::SetupDownloadProcess()
{
    const float rate = Constant::DOWNLOAD_PROCESSOR_RATE_ANDROID();
    // A rate of 0.5 on 7 hardware threads gives 3.5, rounded up to 4 downloads at once. A rate of
    // 0 or less means one at a time.
    const int atOnce =
        rate <= 0 ? 1 : static_cast<int>(std::ceil(rate * static_cast<float>(std::thread::hardware_concurrency())));
    ResourceManager::SetUp(atOnce, Constant::DOWNLOAD_CONNECTION_TIME_OUT());
}
