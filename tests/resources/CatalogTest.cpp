/*
 * Checks what a start makes of the files and records that earlier runs left on the device. A test
 * publishes bundles on a local GameServer, downloads them, then harms files, records or the
 * catalog, and syncs again as the next start would. The records live in SQLite or in JSON, and the
 * type passed to Sync chooses which. What counts afterwards is which bundles are held to be
 * downloaded and which files are still on the disk.
 */
#include "resources/JsonDownloadCacheDB.h"
#include "tests/FullDisk.h"
#include "tests/support/GameServer.h"

#include <doctest/doctest.h>
#include <fstream>
#include <sqlite3.h>

namespace
{
// Runs the update of the records to its end; an exception from it reaches the caller, on which the
// tests for damage and for a full disk rely.
void Sync(DownloadCacheDBType type)
{
    GameServer::Finish(ResourceManager::UpdateVersionDataAndRemoveUnused(type));
}

void WriteText(const std::string& path, const std::string& text)
{
    std::ofstream(path, std::ios::binary) << text;
}
} // namespace

TEST_CASE("a start finds what is missing, changed or no longer wanted")
{
    for (const DownloadCacheDBType type : {DownloadCacheDBType::SQLITE, DownloadCacheDBType::JSON})
    {
        CAPTURE(static_cast<int>(type));
        GameServer server;
        for (const char* name : {"kept", "lost", "emptied", "changed", "dropped"})
            server.AddText(name, "first");
        server.Publish();
        Sync(type);
        GameServer::Finish(
            ResourceManager::DownloadAsset({"kept", "lost", "emptied", "changed", "dropped"}, {.force = true}));

        // The file goes but its record stays, so the start must look at the disk and not trust the
        // record alone.
        std::filesystem::remove(server.DevicePath("lost"));
        std::filesystem::resize_file(server.DevicePath("emptied"), 0); // as by a power cut
        server.AddText("changed", "second");
        server.AddText("new", "first");
        server.Remove("dropped");
        server.PublishCatalog();
        GameServer::UpdateDownloads(type);

        CHECK(ResourceManager::IsFileDownloaded("kept"));
        for (const char* name : {"lost", "emptied", "changed", "new", "dropped"})
            CHECK(!ResourceManager::IsFileDownloaded(name));
        CHECK(!std::filesystem::exists(server.DevicePath("dropped")));
        CHECK(!ResourceManager::IsAssetBundleExists("dropped"));

        GameServer::Finish(ResourceManager::DownloadAsset({"lost", "emptied", "changed", "new"}, {.force = true}));
        // A further start must agree with the records just written, and kept must still count
        // although it was not fetched again.
        Sync(type);
        for (const char* name : {"kept", "lost", "emptied", "changed", "new"})
            CHECK(ResourceManager::IsFileDownloaded(name));
    }
}

TEST_CASE("damaged records are begun anew")
{
    GameServer server;
    server.AddText("misc/a", "a");
    server.Publish();
    GameServer::Finish(ResourceManager::DownloadAsset({"misc/a"}, {.force = true}));
    const Reports reports;

    WriteText(VyxFilePath::GetLocalAssetBundleVersionJsonPath(), "{\"data\":[{");
    // The cut-off JSON makes one start fail, but the next one succeeds, so the damaged file must
    // not survive the failure.
    CHECK_THROWS_AS(Sync(DownloadCacheDBType::JSON), LocalAssetVersionDataException);
    Sync(DownloadCacheDBType::JSON);

    // SQLite keeps recent writes in the -wal and -shm files beside the database. They go too, so
    // that nothing of the old records is left to be read with the new content.
    for (const char* part : {"", "-wal", "-shm"})
        std::filesystem::remove(VyxFilePath::GetLocalAssetBundleVersionDBPath() + part);
    WriteText(VyxFilePath::GetLocalAssetBundleVersionDBPath(), std::string(5000, 'x'));
    // Unlike the JSON case this start does not throw. It begins with empty records, so misc/a has
    // to be downloaded again.
    Sync(DownloadCacheDBType::SQLITE);
    CHECK(!ResourceManager::IsFileDownloaded("misc/a"));
    GameServer::Finish(ResourceManager::DownloadAsset({"misc/a"}, {.force = true}));
    CHECK(ResourceManager::IsFileDownloaded("misc/a"));
}

TEST_CASE("a start on a full disk keeps what was downloaded")
{
    GameServer server;
    server.AddText("misc/a", "a");
    server.Publish();
    GameServer::Finish(ResourceManager::DownloadAsset({"misc/a"}, {.force = true}));
    Sync(DownloadCacheDBType::SQLITE);

    // The full disk lasts only as long as this function, also when Sync throws, so the next Sync
    // has room again.
    const auto startOnFullDisk = []
    {
        const FullDisk full;
        Sync(DownloadCacheDBType::SQLITE);
    };
    CHECK_THROWS(startOnFullDisk());
    Sync(DownloadCacheDBType::SQLITE);
    CHECK(ResourceManager::IsFileDownloaded("misc/a"));
}

TEST_CASE("names that would lead out of the download folder are passed over")
{
    // A stored name is two lower-case hex digits, a slash and 38 more. Among the refused ones are
    // a capital letter, a missing slash and a name that is one digit short.
    for (const char* name :
         {"", "../outside", "../../aaaaaaaaaaaaaaaaaaaaaaaaaaaaaaaaaaa", "E9/222dcc51631ef2a7b434048d8b3803fd953116",
          "e9222dcc51631ef2a7b434048d8b3803fd95311600", "e9/222dcc51631ef2a7b434048d8b3803fd95311"})
    {
        CAPTURE(name);
        CHECK(!IsStoredName(name));
    }
    CHECK(IsStoredName("e9/222dcc51631ef2a7b434048d8b3803fd953116"));

    GameServer server;
    server.AddText("misc/a", "a");
    server.Publish();
    const Reports reports;
    const std::string outside = VyxFilePath::GetLocalAssetBundleDir() + "/../outside";
    WriteText(outside, "not ours");

    // A record that the catalog does not list has its file deleted.
    sqlite3* database = nullptr;
    sqlite3_open(VyxFilePath::GetLocalAssetBundleVersionDBPath().c_str(), &database);
    // Opening creates an empty database if there is none, so the check also proves that the table
    // was there. The connection is closed before Sync opens the same file.
    CHECK(sqlite3_exec(database, "INSERT INTO AssetBundleVersionData VALUES ('../outside', 'h', 8, 1)", nullptr,
                       nullptr, nullptr) == SQLITE_OK);
    sqlite3_close(database);
    Sync(DownloadCacheDBType::SQLITE);
    CHECK(std::filesystem::exists(outside));

    // The same name now comes from the server's side: the row must be left out while the rest of
    // the catalog stays usable.
    server.AddCatalogRow({.assetBundleName = "../outside"});
    server.PublishCatalog();
    GameServer::UpdateDownloads();
    CHECK(!ResourceManager::GetCatalogData().contains("../outside"));
    CHECK(ResourceManager::IsAssetBundleExists("misc/a"));
}
