/*
 * Builds small bundles in memory and checks how assets are found, unloaded, replaced when damaged
 * and used by layout fields. Icons packs one text and two sprites, and the tests open those bytes
 * through a task or at once. Two global hooks are set on the way, the log receiver and
 * AssetSource::find, and both are taken off again at the end of their use.
 */
#include "engine/view/asset/AssetBundle.h"
#include "engine/base/Log.h"
#include "engine/base/Worker.h"
#include "engine/view/asset/AssetBundleBuilder.h"
#include "engine/view/asset/AssetSource.h"
#include "engine/view/draw/Sprite.h"
#include "tests/TemporaryFolder.h"

#include <doctest/doctest.h>
#include <fstream>

namespace
{

std::string Png(int width, int height)
{
    // The picture is saved to a path, so its bytes take a detour through a file. The folder has to
    // live until the return value has been read from it.
    const TemporaryFolder folder;
    Picture(width, height).SavePng(folder.path + "/a.png");
    std::ifstream file(folder.path + "/a.png", std::ios::binary);
    return {std::istreambuf_iterator(file), {}};
}

std::string Icons()
{
    AssetBundleBuilder builder;
    builder.Add(AssetType::Text, {.name = "about"}, "icons", ".txt");
    builder.Add(AssetType::Sprite, {.name = "small"}, Png(8, 8), ".png");
    builder.Add(AssetType::Sprite, {.name = "button", .border = {6, 5, 6, 5}, .margin = {2, 2, 2, 2}, .repeats = true},
                Png(20, 16), ".png");
    return builder.Build();
}

/// Counts what goes to the log while it lives.
struct LogLines
{
    std::vector<std::string> lines;

    LogLines()
    {
        SetLogReceiver([this](LogLevel, std::string_view line) { lines.emplace_back(line); });
    }
    ~LogLines() { SetLogReceiver({}); }
};

} // namespace

TEST_CASE("a bundle gives its assets by name and type")
{
    std::shared_ptr<AssetBundle> bundle;
    [](std::shared_ptr<AssetBundle>& into) -> Task<>
    { into = co_await AssetBundle::Open(Icons(), "icons"); }(bundle).Forget();
    // The task writes into the local bundle through a reference, so it has to be finished before
    // the bundle is looked at.
    FinishWorkers();
    REQUIRE(bundle);

    const auto button = bundle->Find<Sprite>("button");
    REQUIRE(button);
    CHECK(button->size == Vec2{20, 16});
    // The margin of 2 on each side does not count towards the native size: 20 by 16 becomes 16 by
    // 12.
    CHECK(button->NativeSize() == Vec2{16, 12});
    CHECK(button->border == Insets{6, 5, 6, 5});
    CHECK(button->repeats);

    // The first sprite is the one that was added first. Further down, "about" exists but is a
    // text, so asking for it as a sprite finds nothing.
    CHECK(bundle->First<Sprite>() == bundle->Find<Sprite>("small"));
    CHECK(bundle->All<Sprite>().size() == 2);
    CHECK(bundle->First<TextAsset>()->text == "icons");
    CHECK_FALSE(bundle->Find<Sprite>("about"));
    CHECK_FALSE(bundle->Find<Sprite>("missing"));
    CHECK_FALSE(bundle->First<SoundAsset>());
}

TEST_CASE("unloading keeps what was taken, unless it is to go too")
{
    const auto bundle = AssetBundle::OpenNow(Icons());
    const auto kept = bundle->Find<Sprite>("small");
    bundle->Unload();
    // The star asks the sprite itself whether it still has a picture, as the pointer is held here
    // either way. Unload alone takes the asset from the bundle; with true it also empties sprites
    // already handed out.
    CHECK(*kept);
    CHECK_FALSE(bundle->Find<Sprite>("small"));

    const auto other = AssetBundle::OpenNow(Icons());
    const auto gone = other->Find<Sprite>("small");
    other->Unload(true);
    CHECK_FALSE(*gone);
}

TEST_CASE("damage is reported once and never ends the program")
{
    LogLines log;
    SUBCASE("no archive at all")
    {
        CHECK(AssetBundle::OpenNow("nothing of the kind")->All<Sprite>().empty());
    }
    SUBCASE("cut off")
    {
        const std::string icons = Icons();
        CHECK(AssetBundle::OpenNow(icons.substr(0, icons.size() / 2))->All<Sprite>().empty());
    }
    SUBCASE("a picture that is none shows a stand-in")
    {
        AssetBundleBuilder builder;
        builder.Add(AssetType::Sprite, {.name = "broken"}, "no picture", ".png");
        const auto bundle = AssetBundle::OpenNow(builder.Build());
        REQUIRE(bundle->First<Sprite>());
        CHECK(bundle->First<Sprite>()->size.x > 0);
    }
    SUBCASE("a changed byte inside an asset")
    {
        std::string icons = Icons();
        icons[icons.rfind("IDAT")] ^= 1;
        CHECK(AssetBundle::OpenNow(icons)->All<Sprite>().size() == 2);
    }
    // Runs after whichever subcase was entered, so each kind of damage has to give exactly one
    // line.
    CHECK(log.lines.size() == 1);
}

TEST_CASE("the manifest lists what a bundle needs, directly and through others")
{
    // Popup and page need each other, so the search has to end in spite of the circle and leave
    // out the bundle it started from. Direct needs come first, then frame, found through popup. An
    // empty list and a line without a tab are both accepted.
    const AssetManifest manifest("page\tpopup icons\npopup\tframe page\nframe\t\nicons");
    CHECK(manifest.DirectDependencies("page") == std::vector<std::string>{"popup", "icons"});
    CHECK(manifest.AllDependencies("page") == std::vector<std::string>{"popup", "icons", "frame"});
    CHECK(manifest.AllDependencies("icons").empty());
    CHECK(manifest.AllDependencies("unknown").empty());
}

TEST_CASE("a layout's sprite field takes its picture from an open bundle")
{
    const auto bundle = AssetBundle::OpenNow(Icons());
    AssetSource::find = [&](AssetType type, std::string_view name, std::string_view asset)
    { return name == "common/icons" ? bundle->Find(type, asset) : nullptr; };

    Sprite sprite;
    CHECK(ParseField(FieldTypeOf<Sprite>(), "common/icons:button", &sprite));
    CHECK(sprite.size == Vec2{20, 16});
    // Without a name after the colon the first sprite of the bundle is taken, the one of 8 by 8.
    CHECK(ParseField(FieldTypeOf<Sprite>(), "common/icons", &sprite));
    CHECK(sprite.size == Vec2{8, 8});

    LogLines log;
    // A missing asset does not make the field fail: it gets a sprite all the same, and the log
    // tells of it.
    CHECK(ParseField(FieldTypeOf<Sprite>(), "common/other", &sprite));
    CHECK(sprite);
    CHECK(log.lines == std::vector<std::string>{"there is no Sprite common/other"});
    // The hook refers to the local bundle and must not outlive it.
    AssetSource::find = nullptr;
}
