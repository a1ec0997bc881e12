/*
 * Runs a local server with a download folder, and a device beside it, so that tests can drive
 * ResourceManager over real HTTP. Add, AddMovie and AddToPackage store scrambled files and collect
 * their names in _catalog or _package; the game learns of them through the lists that Publish
 * writes and Prepare loads. Later changes need PublishCatalog and then UpdateDownloads. Fail,
 * ClearFaults and Requests use the server's control paths. Reports gathers what the global
 * delegates and the log tell while it lives.
 */
#include "tests/support/GameServer.h"

#include "core/corelib/CryptoUtil.h"
#include "core/corelib/FileUtil.h"
#include "core/corelib/SeekableXorStream.h"
#include "core/corelib/VyxServiceConnectingDelegate.h"
#include "core/corelib/VyxServiceErrorDelegate.h"
#include "core/util/AppSettings.h"
#include "engine/base/Engine.h"
#include "engine/base/Http.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/base/Worker.h"
#include "tests/support/Client.h"

#include <fstream>
#include <zlib.h>

namespace
{
// Names the server's folder and is also given to SetVersion; both have to agree for downloads to
// find the files.
const std::string version = "7";
const std::string manifestName = "assetbundlemanifest";

void Write(const std::string& path, std::string_view bytes)
{
    std::filesystem::create_directories(std::filesystem::path(path).parent_path());
    std::ofstream(path, std::ios::binary).write(bytes.data(), static_cast<std::streamsize>(bytes.size()));
}

void WriteCompressed(const std::string& path, const std::string& text)
{
    std::filesystem::create_directories(std::filesystem::path(path).parent_path());
    const gzFile file = gzopen(path.c_str(), "wb");
    gzwrite(file, text.data(), static_cast<unsigned>(text.size()));
    gzclose(file);
}

/// Stores a bundle below a folder and gives its row.
AssetBundleData Store(const std::string& folder, const std::string& name, std::string bytes)
{
    AssetBundleData row;
    row.assetBundleName = CryptoUtil::AssetBundleNameToHash(name);
    // Hash and size are taken from the plain bytes, before Xor changes them in place.
    row.fileContentHash = CryptoUtil::Sha1(bytes);
    row.fileSize = static_cast<int>(bytes.size());
    // The key is made from the plain name, though the file bears the hashed one.
    CryptoUtil::Xor(bytes, SeekableXorStream::CaculateKey(name), AppSettings::Current().scrambledBytes);
    Write(folder + "/" + row.assetBundleName, bytes);
    return row;
}

AssetBundleBuilder ManifestBundle(const std::string& text)
{
    AssetBundleBuilder bundle;
    bundle.Add(AssetType::Manifest, {.name = manifestName}, text, ".txt");
    return bundle;
}
} // namespace

// A test that passes its own folder can hand the same device to another GameServer; without one,
// the device lies inside _folder.
GameServer::GameServer(std::string deviceFolder)
    : _deviceFolder(deviceFolder.empty() ? _folder.path + "/device" : std::move(deviceFolder))
{
    const std::string noTables = _folder.path + "/tables";
    std::filesystem::create_directory(noTables);
    // Control has to be on, since Control, Fail, ClearFaults and Requests depend on it.
    _server = std::make_unique<server::Server>(server::Server::Options{
        .data = _folder.path + "/players", .content = _folder.path + "/content", .tables = noTables, .control = true});

    Connect(_deviceFolder, Address());
    // Set after Connect, which resets all settings and would wipe this path.
    AppSettings::Current().streamingAssetPath = _folder.path + "/package";
}

void GameServer::Connect(const std::string& deviceFolder, const std::string& address)
{
    AppSettings::Current() = {};
    AppSettings::Current().saveIvSeed = "iv";
    AppSettings::Current().saveKeySeed = "key";
    // The path comes before Init and all that follows, because the device's files lie below it.
    VyxFilePath::persistentDataPath = deviceFolder;
    VyxFilePath::Init(true);
    LocalSaveVersionInfo::Forget();

    ResourceManager::Init();
    ResourceManager::SetVersion("1", version);
    ResourceManager::SetAssetBundleBaseUrl(address + "/resource");
    ResourceManager::SetUp(8, 20);
}

GameServer::~GameServer()
{
    // The server is a member and outlives this body, so downloads are cancelled and bundles
    // unloaded while it still runs. The workers are waited for last, when no step here can give
    // them more to do.
    ResourceManager::CancelDownload();
    Finish(ResourceManager::UnloadAssetBundle(VyxEnum::ResourceLoadType::STREAMING, true));
    Finish(ResourceManager::UnloadAssetBundle(VyxEnum::ResourceLoadType::DOWNLOAD, true));
    FinishWorkers();
}

void GameServer::AddText(const std::string& name, const std::string& text)
{
    AssetBundleBuilder bundle;
    bundle.Add(AssetType::Text, {.name = "text"}, text, ".txt");
    Add(name, bundle);
}

void GameServer::Add(const std::string& name, const AssetBundleBuilder& bundle)
{
    const AssetBundleData row = Store(_folder.path + "/content/resource/" + version + "/Android", name, bundle.Build());
    // Adding a name again replaces both its file and its row.
    _catalog[row.assetBundleName] = row;
}

void GameServer::AddToPackage(const std::string& name, const AssetBundleBuilder& bundle)
{
    _package.push_back(Store(ResourceManager::StreamingAssetPath(), name, bundle.Build()).assetBundleName);
}

void GameServer::AddMovie(const std::string& name, std::string bytes, bool isInPackageToo)
{
    // A movie is stored as it is, without a bundle around it. Store takes the bytes by value, so
    // scrambling them for the server leaves them plain for the package.
    const AssetBundleData row = Store(_folder.path + "/content/resource/" + version + "/Android", name, bytes);
    _catalog[row.assetBundleName] = row;
    if (isInPackageToo)
        _package.push_back(Store(ResourceManager::StreamingAssetPath(), name, bytes).assetBundleName);
}

void GameServer::Remove(const std::string& name)
{
    // Only the row goes. The file stays on the server, and the game notices after the next
    // PublishCatalog and UpdateDownloads.
    _catalog.erase(CryptoUtil::AssetBundleNameToHash(name));
}

void GameServer::PublishCatalog()
{
    AssetBundleDataList list;
    for (const auto& [name, row] : _catalog)
        list.data.push_back(row);
    WriteCompressed(_folder.path + "/content/resource/" + version + "/Android/catalog.bytes", WriteJson(list));
}

void GameServer::Publish()
{
    // The manifest is a bundle too, so it is added before the catalog that has to list it.
    Add(manifestName, ManifestBundle(manifest));
    PublishCatalog();

    AddToPackage(manifestName, ManifestBundle(packageManifest));
    std::string names;
    // Two names a and b become "a","b"; with no names the list stays empty.
    for (const std::string& name : _package)
        names += (names.empty() ? "\"" : ",\"") + name + "\"";
    WriteCompressed(ResourceManager::StreamingAssetPath() + "/streamingAssetList.json", "{\"data\":[" + names + "]}");
    Prepare();
}

void GameServer::Prepare()
{
    // The remote manifest comes last, because it is a download like other bundles and its row
    // stands in the catalog fetched just before.
    Finish(ResourceManager::LoadStreamingAssetBundleManifest());
    UpdateDownloads();
    Finish(ResourceManager::LoadRemoteAssetBundleManifest());
}

void GameServer::UpdateDownloads(DownloadCacheDBType type)
{
    // The new catalog has to lie on the device before the second call works from it.
    Finish(ResourceManager::DownloadFile(ResourceManager::GetCatalogUrl(), VyxFilePath::GetLocalCatalogFilePath()));
    Finish(ResourceManager::UpdateVersionDataAndRemoveUnused(type));
}

void GameServer::Control(const std::string& order, const std::string& body)
{
    // Status 0 means that the connection failed; only that throws here.
    if (Client(Address()).Control(order, body) == 0)
        throw std::runtime_error("the server takes no orders");
}

void GameServer::Fail(const std::string& name, const std::string& how)
{
    // The argument how holds further JSON members without braces: "x":1 gives an object with the
    // path and x. The star stands before the hashed name, so the test need not know the folder.
    Control("fail", fmt::format(R"({{"path":"*/{}",{}}})", CryptoUtil::AssetBundleNameToHash(name), how));
}

void GameServer::ClearFaults()
{
    Control("clear", "{}");
}

int GameServer::Requests(const std::string& name)
{
    const std::string list = Finish(Http::Send({.url = Address() + "/control/requests"})).body;
    const std::string path = "/Android/" + CryptoUtil::AssetBundleNameToHash(name);
    int count = 0;
    // Each search starts one character after the last hit, so repeated requests for the same file
    // are counted one by one.
    for (std::size_t at = 0; (at = list.find(path, at)) != std::string::npos; ++at)
        ++count;
    return count;
}

std::string GameServer::FileOf(const std::string& storedName) const
{
    // Takes the name as stored, already hashed, while DevicePath takes the plain name and hashes
    // it itself.
    return FileUtil::Read(_folder.path + "/content/resource/" + version + "/Android/" + storedName);
}

std::string GameServer::DevicePath(const std::string& name) const
{
    return VyxFilePath::GetLocalAssetBundleDir() + "/" + CryptoUtil::AssetBundleNameToHash(name);
}

void GameServer::StepUntil(const std::function<bool()>& condition)
{
    // Real time again, so a download that never ends fails the test after 30 seconds.
    const auto giveUp = std::chrono::steady_clock::now() + std::chrono::seconds(30);
    while (!condition())
    {
        if (std::chrono::steady_clock::now() > giveUp)
            throw std::runtime_error("waited in vain");
        WaitForPost(0.001);
        Engine::Step(1 / 60.f);
    }
}

Reports::Reports()
{
    using Status = VyxServiceConnectingDelegate::DownloadStatus;
    // The hooks capture this and are global, so the destructor has to replace them with empty ones
    // before the object is gone.
    VyxServiceConnectingDelegate::SetDownloadDelegate(
        [this](Status status)
        {
            static const std::map<Status, std::string> names = {{Status::DOWNLOAD_START, "start"},
                                                                {Status::DOWNLOAD_END, "end"},
                                                                {Status::DOWNLOAD_ERROR, "error"},
                                                                {Status::DOWNLOAD_CANCEL, "cancel"},
                                                                {Status::DOWNLOAD_RETRY, "retry"}};
            states.push_back(names.at(status));
        });
    VyxServiceErrorDelegate::SetResourceErrorDelegate([this](const auto& error) { errors.push_back(error.msg); });
    // Takes lines of every level, Info included.
    SetLogReceiver([this](LogLevel, std::string_view line) { lines.emplace_back(line); });
}

Reports::~Reports()
{
    VyxServiceConnectingDelegate::SetDownloadDelegate({});
    VyxServiceErrorDelegate::SetResourceErrorDelegate({});
    SetLogReceiver({});
}
