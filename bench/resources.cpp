// Downloads 2,000 bundles from the local server, verified and recorded, beside curl fetching the same files, and looks
// through a folder of 10,000 bundles that lacks nothing.
// Stands on: resources

#include "bench/Measure.h"
#include "core/util/AppSettings.h"
#include "tests/support/GameServer.h"

#include <fstream>
#include <random>

namespace
{
// Measures fetching many bundles and checking a full folder, both against a local GameServer
// filled with random bundles. CompareDownloads lets ResourceManager and curl fetch the same
// catalog with this same number of connections, and each side clears away its files so that the
// next round starts from nothing. MeasureCheck downloads everything once and then times only the
// look through the folder. Both rely on the order of publishing the catalog, updating from it and
// only then asking for its names.
constexpr int Connections = 16;

std::string RandomBytes(std::size_t count)
{
    // Static, so that the sequence goes on from call to call and bundles differ in content; a
    // fresh generator would give them all the same bytes. With its default seed, each run makes
    // the same ones.
    static std::minstd_rand random;
    std::string bytes(count, '\0');
    for (char& byte : bytes)
        byte = static_cast<char>(random() >> 8);
    return bytes;
}

void AddBundles(GameServer& server, int count, std::size_t size)
{
    for (int i = 0; i < count; i++)
    {
        AssetBundleBuilder bundle;
        bundle.Add(AssetType::Raw, {.name = "bytes"}, RandomBytes(size), ".ogg"); // stored as it is
        server.Add("misc/" + std::to_string(i), bundle);
    }
    // After the loop, so that the catalog lists all the bundles.
    server.PublishCatalog();
}

std::vector<std::string> AllStoredNames()
{
    std::vector<std::string> names;
    for (const auto& [name, row] : ResourceManager::GetCatalogData())
        names.push_back(name);
    return names;
}

void RemoveBundles()
{
    for (const std::string& name : AllStoredNames())
        std::filesystem::remove(VyxFilePath::GetLocalAssetBundleDir() + "/" + name);
}

void CompareDownloads()
{
    GameServer server;
    AddBundles(server, 2000, 50'000);
    GameServer::UpdateDownloads();
    GameServer::Finish(ResourceManager::SetResourceLoadType(VyxEnum::ResourceLoadType::DOWNLOAD));
    ResourceManager::SetUp(Connections, 60);

    const TemporaryFolder folder;
    const std::string list = folder.path + "/list";
    std::ofstream config(list);
    // A pair of lines for each file. The output goes into a folder of its own, which can be
    // removed after a round while the list stays.
    for (const std::string& name : AllStoredNames())
        config << "url = " << ResourceManager::GetAssetBundleUrl(name) << "\noutput = " << folder.path << "/files/"
               << name << '\n';
    // Writes out what is still buffered, since curl reads the list while this function is running.
    config.close();
    const std::string curl = fmt::format(
        "curl --silent --show-error --no-progress-meter --create-dirs --parallel --parallel-max {} --config {}",
        Connections, list);

    Compare(
        "2,000 bundles of 50 KB, beside curl --parallel", 5, 1.3,
        [&]
        {
            GameServer::Finish(ResourceManager::DownloadAsset(AllStoredNames(), {.isHashList = true}));
            RemoveBundles();
            // With the files gone, the manager goes over its folder again, so that the next round
            // does not count them as present.
            GameServer::Finish(ResourceManager::UpdateVersionDataAndRemoveUnused());
        },
        [&]
        {
            if (std::system(curl.c_str()) != 0)
                throw std::runtime_error("curl failed");
            std::filesystem::remove_all(folder.path + "/files");
        });
}

void MeasureCheck()
{
    GameServer server;
    // Small bundles, since here their number matters and not their content.
    AddBundles(server, 10'000, 100);
    GameServer::UpdateDownloads();
    GameServer::Finish(ResourceManager::SetResourceLoadType(VyxEnum::ResourceLoadType::DOWNLOAD));
    GameServer::Finish(ResourceManager::DownloadAsset(AllStoredNames(), {.isHashList = true}));

    std::vector<double> times;
    for (int i = 0; i < 5; i++)
    {
        // Time on the clock rather than the processor's, so that waiting for the disk counts too.
        const auto start = std::chrono::steady_clock::now();
        GameServer::Finish(ResourceManager::UpdateVersionDataAndRemoveUnused());
        times.push_back(std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - start).count());
    }
    std::ranges::sort(times);
    // The third of the five sorted times, the median, which a single slow round does not move.
    fmt::print("looking through 10,000 bundles: {:.0f} ms (at most 200)\n", times[times.size() / 2]);
}
} // namespace

int main()
{
    CompareDownloads();
    MeasureCheck();
}
