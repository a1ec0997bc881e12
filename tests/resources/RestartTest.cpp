/*
 * Checks that a download survives the sudden death of the game. The main test starts its own
 * program again as a child process, which runs the skipped test and downloads into a shared device
 * folder. The child is killed once enough files are in place, three times over on the same folder.
 * Then the parent finishes the job itself and compares the files with the server's, byte for byte.
 */
#include "core/corelib/FileUtil.h"
#include "tests/support/GameServer.h"

#include <csignal>
#include <doctest/doctest.h>
#include <fcntl.h>
#include <spawn.h>
#include <sys/wait.h>

namespace
{
constexpr int Count = 400;

// Reads the keys of the catalog, so the catalog has to be fetched first with UpdateDownloads. The
// keys are stored names, not bundle names, hence isHashList in the calls that take them.
std::vector<std::string> AllStoredNames()
{
    std::vector<std::string> names;
    for (const auto& [name, row] : ResourceManager::GetCatalogData())
        names.push_back(name);
    return names;
}

/// Files in their places.
int FilesOf(const std::string& device)
{
    int count = 0;
    // Passing an error code makes a folder that does not exist yet an empty range instead of an
    // exception; the parent starts counting before the child has created anything.
    std::error_code missing;
    for (const auto& folder : std::filesystem::directory_iterator(device + "/Local/Download", missing))
        if (folder.path().filename().string().size() == 2)
            for (const auto& file : std::filesystem::directory_iterator(folder, missing))
                count += file.is_regular_file(missing);
    return count;
}
} // namespace

// Runs in a process of its own, for the test below to kill.
TEST_CASE("downloads everything into $DEVICE from $SERVER" * doctest::skip())
{
    // Both variables must be set; the parent passes them in the child's environment.
    GameServer::Connect(std::getenv("DEVICE"), std::getenv("SERVER"));
    GameServer::UpdateDownloads();
    GameServer::Finish(ResourceManager::SetResourceLoadType(VyxEnum::ResourceLoadType::DOWNLOAD));
    GameServer::Finish(ResourceManager::DownloadAsset(AllStoredNames(), {.isHashList = true}));
}

TEST_CASE("a game that was killed while downloading goes on where it was")
{
    TemporaryFolder device;
    GameServer server(device.path);
    for (int i = 0; i < Count; ++i)
        server.AddText("misc/" + std::to_string(i), std::string(20'000, static_cast<char>('a' + i % 26)));
    server.manifest = "";
    server.PublishCatalog();
    server.Fail("misc/0", R"("stall":60,"times":0)"); // however fast the machine, no download finishes

    // The numbers count files in total, not per run: the second child starts with at least 30 in
    // place and is killed at 150.
    for (const int killedAfter : {30, 150, 300})
    {
        // Linux resolves this to the running test program.
        std::string program = "/proc/self/exe";
        std::string cases = "-tc=downloads everything into*";
        // Tells doctest to run the test although it is marked as skipped.
        std::string evenSkipped = "-ns";
        std::string folder = "DEVICE=" + device.path;
        std::string address = "SERVER=" + server.Address();
        char* const arguments[] = {program.data(), cases.data(), evenSkipped.data(), nullptr};
        // This is the child's whole environment; nothing is inherited from the parent.
        char* const environment[] = {folder.data(), address.data(), nullptr};
        posix_spawn_file_actions_t quiet;
        posix_spawn_file_actions_init(&quiet);
        posix_spawn_file_actions_addopen(&quiet, 1, "/dev/null", O_WRONLY, 0);
        pid_t game = 0;
        REQUIRE(posix_spawn(&game, program.c_str(), &quiet, nullptr, arguments, environment) == 0);
        posix_spawn_file_actions_destroy(&quiet);
        // Also ends when the child exits by itself, so a broken child fails the check below
        // instead of hanging the test.
        while (FilesOf(device.path) < killedAfter && waitpid(game, nullptr, WNOHANG) == 0)
            usleep(100);
        // SIGKILL cannot be caught, so the child gets no chance to tidy up or save its state.
        kill(game, SIGKILL);
        waitpid(game, nullptr, 0);
        CHECK(FilesOf(device.path) >= killedAfter); // else it died by itself
    }

    const int whole = FilesOf(device.path);
    // misc/0 never arrived, so something is surely left to download.
    CHECK(whole < Count);
    server.ClearFaults();
    GameServer::UpdateDownloads();
    GameServer::Finish(ResourceManager::SetResourceLoadType(VyxEnum::ResourceLoadType::DOWNLOAD));
    // Files already in place must not be counted again: with 310 of 400 there, 90 are left.
    CHECK(GameServer::Finish(ResourceManager::GetDownloadInfoAsync(AllStoredNames(), false, true)).totalCount ==
          Count - whole);
    GameServer::Finish(ResourceManager::DownloadAsset(AllStoredNames(), {.isHashList = true}));

    CHECK(FilesOf(device.path) == Count);
    // The count alone would accept a half-written file, so the contents are compared too.
    for (const std::string& name : AllStoredNames())
        CHECK(FileUtil::Read(VyxFilePath::GetLocalAssetBundleDir() + "/" + name) == server.FileOf(name));
}
