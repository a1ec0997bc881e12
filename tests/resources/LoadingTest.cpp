/*
 * Checks how ResourceManager loads asset bundles, by running it against a GameServer that offers
 * one set of bundles as the game's package and another for download. A test fills these places
 * with tiny bundles, writes the manifests, publishes, may switch the load mode, and then drives
 * the returned tasks with GameServer::Finish. The outcome is read from the text or picture size
 * that arrives, from the number of requests the server saw, and from what AssetBundleHolder still
 * holds. Bundles and manifests have to be set before Publish, and a mode switch has to be finished
 * before loads in the new mode are judged.
 */
#include "engine/base/ComponentClass.h"
#include "engine/base/Layout.h"
#include "engine/base/Node.h"
#include "engine/view/asset/AssetSource.h"
#include "engine/view/draw/Sprite.h"
#include "resources/AssetBundleHolder.h"
#include "tests/support/GameServer.h"

#include <doctest/doctest.h>
#include <fstream>

using VyxEnum::ResourceLoadType;

namespace
{
// Gives the layouts below something to refer to: a picture held directly, and a second layout that
// is instantiated by hand. Both are filled from XML attributes that carry bundle names.
class Portrait : public Component
{
public:
    Sprite picture;
    std::shared_ptr<const Layout> cell;
    FIELDS(Component, picture, cell)
};
COMPONENT(Portrait)

AssetBundleBuilder Text(const std::string& text)
{
    AssetBundleBuilder bundle;
    bundle.Add(AssetType::Text, {.name = "text"}, text, ".txt");
    return bundle;
}

// Goes through a real PNG file because the bundle takes the encoded bytes of a picture. The bytes
// are read into the bundle before the temporary folder goes out of scope. The size of 12 by 8 is
// what the layout test later recognises the picture by.
AssetBundleBuilder Icon()
{
    const TemporaryFolder folder;
    Picture(12, 8).SavePng(folder.path + "/a.png");
    std::ifstream file(folder.path + "/a.png", std::ios::binary);
    AssetBundleBuilder bundle;
    bundle.Add(AssetType::Sprite, {.name = "icon"}, {std::istreambuf_iterator(file), {}}, ".png");
    return bundle;
}

// The argument is pasted unchanged into the tag, so callers bring their own quotes:
// picture="misc/icon" becomes <node><Portrait picture="misc/icon"/></node>.
AssetBundleBuilder Page(const std::string& fields)
{
    AssetBundleBuilder bundle;
    bundle.Add(AssetType::Layout, {.name = "page"}, "<node><Portrait " + fields + "/></node>", ".xml");
    return bundle;
}

// Dereferences the asset at once, so it suits only bundles that hold a text. A load that fails
// comes out of Finish as an exception, which the tests below rely on.
std::string TextOf(const std::string& bundle)
{
    return GameServer::Finish(ResourceManager::LoadAssetAsync<TextAsset>(bundle))->text;
}
} // namespace

TEST_CASE("each mode takes a bundle from its own place")
{
    GameServer server;
    // The same name exists in both places with different texts, so the text alone tells which
    // place a load used.
    server.AddToPackage("misc/both", Text("from the package"));
    server.AddText("misc/both", "from the server");
    server.AddText("misc/remote", "only there");
    // A manifest line holds a bundle, a tab and the bundle it needs; here the server's misc/both
    // needs misc/remote.
    server.manifest = "misc/both\tmisc/remote\n";
    server.Publish();
    const Reports reports;

    CHECK(TextOf("misc/both") == "from the package");
    CHECK(server.Requests("misc/remote") == 0); // only the server's version needs it
    // The package has no such bundle, so even in the starting mode this one comes from the server.
    // It is the request counted further down.
    CHECK(TextOf("misc/remote") == "only there");
    CHECK(!std::filesystem::exists(server.DevicePath("misc/both")));

    GameServer::Finish(ResourceManager::SetResourceLoadType(ResourceLoadType::DOWNLOAD));
    CHECK(TextOf("misc/both") == "from the server");
    CHECK(ResourceManager::IsFileDownloaded("misc/both"));
    // Loading the server's misc/both needed misc/remote too, but that was fetched above already,
    // so the count stays at one.
    CHECK(server.Requests("misc/remote") == 1);

    // Three kinds of miss end differently: an unknown bundle throws a hash exception, an asset of
    // the wrong type throws as well, and an unknown asset name inside a good bundle gives null.
    CHECK_THROWS_AS(TextOf("misc/unknown"), AssetBundleHashException);
    CHECK_THROWS(GameServer::Finish(ResourceManager::LoadAssetAsync<Sprite>("misc/both")));
    CHECK(GameServer::Finish(ResourceManager::LoadAssetAsync<TextAsset>("misc/both", "other")) == nullptr);
    CHECK(reports.errors.size() == 1);
}

TEST_CASE("a load that a change of mode overtakes leaves nothing of its own mode to the other")
{
    GameServer server;
    server.AddToPackage("misc/font", Text("from the package"));
    server.AddText("misc/font", "from the server");
    server.AddText("misc/page", "a page");
    server.manifest = "misc/page\tmisc/font\n";
    server.Publish();
    // Holds back the answer for misc/page, so that its load is still under way when the mode
    // changes.
    server.Fail("misc/page", R"("stall":0.3)");

    const auto load = ResourceManager::LoadAssetBundleAsync("misc/page");
    GameServer::Finish(ResourceManager::SetResourceLoadType(ResourceLoadType::DOWNLOAD));
    // Proves that the overlap really happened: the switch is complete while the older load still
    // runs.
    CHECK(!load.IsDone());
    GameServer::Finish(load);
    // misc/font is needed by misc/page and exists in both places. Had the overtaken load left the
    // package's copy behind, this would read "from the package".
    CHECK(TextOf("misc/font") == "from the server");
}

TEST_CASE("a layout finds its pictures, also after the page that loaded it was left")
{
    GameServer server;
    server.AddToPackage("misc/icon", Icon());
    server.AddToPackage("misc/cell", Page("picture=\"misc/icon\""));
    server.AddToPackage("misc/page", Page("cell=\"misc/cell\""));
    // A chain of two steps: the page needs the cell, and the cell needs the icon.
    server.packageManifest = "misc/page\tmisc/cell\nmisc/cell\tmisc/icon\n";
    server.Publish();
    const Reports reports;

    const auto page = GameServer::Finish(ResourceManager::LoadAssetAsync<Layout>("misc/page"));
    // Unloading before Instantiate is the point of the test: the layout object outlives its bundle
    // and must still find the cell and the icon by name.
    GameServer::Finish(ResourceManager::UnloadAssetBundle());
    CHECK(!AssetBundleHolder::IsLoaded("misc/page", ResourceLoadType::STREAMING));

    Node& root = page->Instantiate(Tree::Root());
    REQUIRE(root.Get<Portrait>()->cell);
    const Node& cell = root.Get<Portrait>()->cell->Instantiate(root);
    CHECK(cell.Get<Portrait>()->picture.size == Vec2{12, 8});
    CHECK(reports.lines.empty());
    // The node hangs under the tree's root and not under a local owner, so it has to be removed by
    // hand.
    root.Destroy();
}

TEST_CASE("loads at the same time share one download")
{
    GameServer server;
    server.AddText("misc/a", "a");
    server.AddText("misc/b", "b");
    server.manifest = "misc/a\tmisc/b\n";
    server.Publish();
    GameServer::Finish(ResourceManager::SetResourceLoadType(ResourceLoadType::DOWNLOAD));

    const auto first = ResourceManager::LoadAssetBundleAsync("misc/a");
    // Starts before the first load is finished, which needs misc/b as well. Both want the same
    // file at once, yet the server may see only one request for it.
    const auto second = ResourceManager::LoadAssetBundleAsync("misc/b", false);
    CHECK(GameServer::Finish(first).LoadAsset<TextAsset>()->text == "a");
    CHECK(GameServer::Finish(second).LoadAsset<TextAsset>()->text == "b");
    CHECK(server.Requests("misc/b") == 1);
}

TEST_CASE("a page change waits for a load that is reading, and takes nothing from it")
{
    GameServer server;
    server.AddText("misc/a", "a");
    server.AddText("misc/b", "b");
    server.manifest = "misc/a\tmisc/b\n";
    server.Publish();
    GameServer::Finish(ResourceManager::SetResourceLoadType(ResourceLoadType::DOWNLOAD));
    // Puts both files on the device beforehand, so the load below has only reading left to do.
    GameServer::Finish(ResourceManager::DownloadAsset({"misc/a", "misc/b"}, {.force = true}));

    const auto load = ResourceManager::LoadAssetBundleAsync("misc/a");
    // A Task that was never given work has to count as done, otherwise the condition below would
    // never start the first unload.
    Task<> leaving;
    GameServer::StepUntil(
        [&]
        {
            // Starts a new unload as soon as the previous one ends, for as long as the load runs,
            // so that the two meet at as many points as possible.
            if (leaving.IsDone() && !load.IsDone())
                leaving = ResourceManager::UnloadAssetBundle();
            return load.IsDone();
        });
    CHECK(GameServer::Finish(load).LoadAsset<TextAsset>()->text == "a");
    // The last unload may outlast the load. Once it is through, the bundle and the one it needs
    // must both be gone.
    GameServer::Finish(leaving);
    CHECK(!AssetBundleHolder::IsLoaded("misc/a", ResourceLoadType::DOWNLOAD));
    CHECK(!AssetBundleHolder::IsLoaded("misc/b", ResourceLoadType::DOWNLOAD));
}

TEST_CASE("global bundles stay when the page changes")
{
    GameServer server;
    // The entry covers what lies below that path: common/fonts/a is kept, while misc/fonts is not,
    // although it shares the last word.
    ResourceManager::SetGlobalAssetBundleNameList({"common/fonts"});
    server.AddToPackage("common/fonts/a", Text("a"));
    server.AddToPackage("misc/fonts", Text("b"));
    server.Publish();
    TextOf("common/fonts/a");
    TextOf("misc/fonts");

    const auto isLoaded = [](const char* name)
    { return AssetBundleHolder::IsLoaded(name, ResourceLoadType::STREAMING); };
    GameServer::Finish(ResourceManager::UnloadAssetBundle());
    CHECK(isLoaded("common/fonts/a"));
    CHECK(!isLoaded("misc/fonts"));
    // With true the global bundles are dropped as well.
    GameServer::Finish(ResourceManager::UnloadAssetBundle(true));
    CHECK(!isLoaded("common/fonts/a"));
}

TEST_CASE("a downloaded file that was spoilt is reported once and fetched again by the next load")
{
    GameServer server;
    server.AddText("misc/a", "a text");
    server.Publish();
    GameServer::Finish(ResourceManager::SetResourceLoadType(ResourceLoadType::DOWNLOAD));
    // Called only to bring the file onto the device; the cases below then damage it.
    TextOf("misc/a");
    const std::string path = server.DevicePath("misc/a");

    struct Case
    {
        const char* name;
        std::function<void()> spoil;
        const char* report;
    };
    // The second case needs the file that the first one got back at its end, so a case must leave
    // the download whole. Cutting to 20 bytes keeps the file in place but breaks its hash.
    const Case cases[] = {
        {"deleted", [&] { std::filesystem::remove(path); }, "file not exists"},
        {"cut", [&] { std::filesystem::resize_file(path, 20); }, "hash error"},
    };
    for (const Case& one : cases)
    {
        CAPTURE(one.name);
        // Drops the bundle from memory, so that the next load has to turn to the damaged file.
        GameServer::Finish(ResourceManager::UnloadAssetBundle());
        one.spoil();
        const Reports reports;
        // The load that finds the damage fails and does not repair it by itself. It clears away
        // the file and its record, and that is what lets the next load fetch it afresh.
        CHECK_THROWS(TextOf("misc/a"));
        REQUIRE(reports.errors.size() == 1);
        CHECK(reports.errors[0].starts_with(one.report));
        CHECK(!std::filesystem::exists(path));
        CHECK(!ResourceManager::IsFileDownloaded("misc/a"));

        CHECK(TextOf("misc/a") == "a text");
        // Still the one error from before: the repairing load adds none.
        CHECK(reports.errors.size() == 1);
    }
}
