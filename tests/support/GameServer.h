#pragma once

#include "core/corelib/VyxFilePath.h"
#include "engine/base/Task.h"
#include "engine/view/asset/AssetBundleBuilder.h"
#include "resources/ResourceManager.h"
#include "tests/TemporaryFolder.h"
#include "world/server/Server.h"

/// The local server with a few bundles of its own, the app package, and a device that downloads from it. What the
/// device has in memory is new each time; its folder may be one that an earlier one left behind.
class GameServer
{
public:
    explicit GameServer(std::string deviceFolder = {});
    ~GameServer();

    /// Puts a bundle with one text on the server, in place of an older one. Needs a new catalog.
    void AddText(const std::string& name, const std::string& text);
    void Add(const std::string& name, const AssetBundleBuilder& bundle);
    /// Puts a bundle into the app package.
    void AddToPackage(const std::string& name, const AssetBundleBuilder& bundle);
    /// Movies are stored without an archive around them.
    void AddMovie(const std::string& name, std::string bytes, bool isInPackageToo = false);
    /// A row without a file, as it stands.
    void AddCatalogRow(const AssetBundleData& row) { _catalog[row.assetBundleName] = row; }
    void Remove(const std::string& name);
    /// Lines "bundle<tab>needed needed" of the manifests.
    std::string manifest;
    std::string packageManifest;

    /// Writes manifest and catalog, and lets the device prepare itself as at a start of the game.
    void Publish();
    void PublishCatalog();
    void Prepare();

    /// Lets the next requests for a bundle go wrong: GameServer::Fail("misc/a", R"("status":500)").
    void Fail(const std::string& name, const std::string& how);
    void ClearFaults();
    /// How often a bundle was asked for.
    int Requests(const std::string& name);

    std::string Address() const { return _server->Address(); }
    /// What the server has under a stored name.
    std::string FileOf(const std::string& storedName) const;
    std::string DevicePath(const std::string& name) const;

    /// What a start of the game does about the download folder.
    static void UpdateDownloads(DownloadCacheDBType type = DownloadCacheDBType::SQLITE);

    /// Begins a game on a device's folder, with nothing in memory yet.
    static void Connect(const std::string& deviceFolder, const std::string& address);

    /// Steps the game until the condition is met.
    static void StepUntil(const std::function<bool()>& condition);
    template<class T>
    static T Finish(Task<T> task)
    {
        StepUntil([&] { return task.IsDone(); });
        return Result(std::move(task));
    }

private:
    /// A finished task's result or failure.
    template<class T>
    static T Result(Task<T> task)
    {
        return std::move(task).operator co_await().await_resume();
    }
    void Control(const std::string& order, const std::string& body);

    TemporaryFolder _folder;
    std::string _deviceFolder;
    AssetBundleCatalog _catalog;
    std::vector<std::string> _package;
    std::unique_ptr<server::Server> _server;
};

/// Collects what the resource room reports while it lives.
struct Reports
{
    std::vector<std::string> states;
    std::vector<std::string> errors;
    std::vector<std::string> lines; // of the log

    Reports();
    ~Reports();
};
