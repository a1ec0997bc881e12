/*
 * Each case writes a few sources into a temporary folder, packs them and then looks at the result
 * as the game would: through the catalog, the opened bundles or the screen. The cases cover equal
 * bytes for equal sources, making only what changed, and the exact wording and line of each
 * refusal. Pack reports its findings in a result instead of throwing, so a case can write a wrong
 * source, pack, and go on with the same folder. What a case leaves in the folder counts in its
 * next Pack as well.
 */
#include "core/corelib/GZipUtil.h"
#include "engine/base/Engine.h"
#include "engine/base/Json.h"
#include "engine/base/Layout.h"
#include "engine/view/asset/AssetSource.h"
#include "engine/view/draw/Sprite.h"
#include "engine/view/ui/CanvasGroup.h"
#include "engine/view/ui/Stage.h"
#include "masterdata/MasterDataFile.h"
#include "resources/AssetBundleData.h"
#include "shell/page/BaseSceneTaskScheduler.h"
#include "shell/page/OpenPage.h"
#include "tests/MasterTables.h"
#include "tests/pack/SourceFolder.h"

#include <doctest/doctest.h>

namespace
{

std::string Join(const std::vector<std::string>& lines)
{
    return fmt::format("{}", fmt::join(lines, "\n"));
}

/// All files below a folder by their paths.
std::map<std::string, std::string> Content(const std::string& folder)
{
    std::map<std::string, std::string> files;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(folder))
        if (entry.is_regular_file())
            files[entry.path().string().substr(folder.size())] = FileUtil::Read(entry.path().string());
    return files;
}

// Gives an empty row if the catalog does not list the bundle, so a fileSize of 0 means that it was
// not packed. The catalog knows bundles by the hash of their name only.
AssetBundleData RowOf(const SourceFolder& sources, const std::string& name)
{
    AssetBundleDataList catalog;
    const std::string text = GZipUtil::Decompress(sources.Read("out/resource/r1/Android/catalog.bytes"));
    REQUIRE(ReadJson(text, catalog) == "");
    for (const AssetBundleData& row : catalog.data)
        if (row.assetBundleName == CryptoUtil::AssetBundleNameToHash(name))
            return row;
    return {};
}

} // namespace

TEST_CASE("the same sources always give the same bytes")
{
    const SourceFolder sources;
    sources.Write("assets/common/icons.xml", R"(<atlas><all of="shapes" style="blue"/></atlas>)");
    sources.Write("assets/page/tone_mp3.xml", "<sound><voice>A4 C5:0.5</voice></sound>");
    CHECK(Join(sources.Pack("one").problems) == "");
    CHECK(Join(sources.Pack("two").problems) == "");
    // Compares the names of the files too, so a file that only one run writes is noticed.
    CHECK(Content(sources.folder.path + "/one") == Content(sources.folder.path + "/two"));
}

TEST_CASE("only what changed is made anew, and what has gone is removed")
{
    const SourceFolder sources;
    sources.Write("assets/page/red_png.xml", R"(<picture drawing="shapes/dot"/>)");
    sources.Write("assets/page/blue_png.xml", R"(<picture drawing="shapes/dot" style="blue"/>)");
    CHECK(sources.Pack().made == 2);
    CHECK(sources.Pack().made == 0);

    sources.Write("assets/drawings/styles/blue.css", "svg { color: #0000EE }");
    // Only the blue picture uses this style; the red one, from the same drawing, stays as it is.
    CHECK(sources.Pack().made == 1);

    std::filesystem::remove(sources.folder.path + "/assets/page/blue_png.xml");
    // Removing a source makes nothing, yet the catalog is brought up to date: red is still listed
    // although this run did not make it, and blue can no longer be opened.
    CHECK(sources.Pack().made == 0);
    CHECK(RowOf(sources, "page/red_png").fileSize > 0);
    CHECK_THROWS(sources.Open("page/blue_png"));
}

TEST_CASE("a layout that asks for what there is not is refused with its line")
{
    const SourceFolder sources;
    // Wrong on purpose. A layout under ui/ is checked where another one uses it, so the first two
    // refusals below do not mention it.
    sources.Write("assets/ui/frame.xml", "<node>\n  <image colr=\"#FFF\"/>\n</node>");
    sources.Write("assets/ui/list.xml", R"(<node><template name="Cell" slot="true"/></node>)");
    // Packs the given text as the page's layout and gives all problems. A refused layout is left
    // out of the catalog, which is written all the same.
    const auto refusal = [&](std::string_view layout)
    {
        sources.Write("assets/page/top_prefab.xml", layout);
        const pack::PackResult result = sources.Pack();
        CHECK(RowOf(sources, "page/top_prefab").fileSize == 0);
        return Join(result.problems);
    };
    CHECK(refusal("<node>\n  <label txet=\"a\"/>\n</node>") ==
          "assets/page/top_prefab.xml:2: label has no field txet, did you mean _text?");
    CHECK(refusal("<node>\n\n  <Imagee/></node>") ==
          "assets/page/top_prefab.xml:3: there is no component Imagee, did you mean Image?");
    // The problem is placed in the layout that holds the mistake, not in the one that uses it.
    CHECK(refusal("<node>\n  <use layout=\"ui/frame\"/></node>") ==
          "assets/ui/frame.xml:2: image has no field colr, did you mean _color?");
    CHECK(refusal("<node>\n  <toggle onChange=\"Nothing\"/></node>") ==
          "assets/page/top_prefab.xml:2: nothing here has a method Nothing");
    CHECK(refusal("<node><template name=\"Row\">\n<label txet=\"a\"/></template></node>") ==
          "assets/page/top_prefab.xml:2: label has no field txet, did you mean _text?");
    CHECK(refusal("<node>\n<use layout=\"ui/list\"/></node>").contains("the template Cell should hold one node"));
    // A cellLayout with # refers to a template in the same layout.
    CHECK(refusal("<gridView cellLayout=\"#Row\"/>") == "assets/page/top_prefab.xml:1: there is no template Row");
    CHECK(refusal("<node>\n  <image></node>") == "assets/page/top_prefab.xml:2: Start-end tags mismatch");
}

TEST_CASE("a layout that the code names has to be there, with the component that the code expects")
{
    const auto problems = [](const char* path, std::string_view layout)
    {
        SourceFolder sources;
        // Stands for a layout that the code opens by name and from which it expects a CanvasGroup
        // on the outermost node.
        sources.named = {LayoutOf<CanvasGroup>(path)};
        sources.Write("assets/page/sell_prefab.xml", layout);
        return Join(sources.Pack().problems);
    };
    CHECK(problems("page/sell_prefab", "<node><CanvasGroup/></node>") == "");
    CHECK(problems("page/sell_prefab", "<node/>").contains("page/sell_prefab.xml:1: its outermost node lacks"));
    const std::string mistyped = problems("page/sel_prefab", "<node/>");
    // There is no layout file to blame here, so the problem points to the line of C++ that names
    // the path.
    CHECK(mistyped.contains("PackTest.cpp:"));
    CHECK(mistyped.ends_with("there is no layout page/sel_prefab, did you mean page/sell_prefab?"));
}

TEST_CASE("the packer is told the layout of every page")
{
    const MasterTables tables{{"/events", "[]"}}; // the ranking page chooses by the kind of its event
    // Without any page the loop below would pass and check nothing.
    REQUIRE(!PageKind::All().empty());
    for (const PageKind* page : PageKind::All())
    {
        CAPTURE(page->contextName);
        // A page whose layout is not among the named ones would escape the check that the case
        // above describes.
        CHECK(
            std::ranges::count(NamedLayout::All(), page->make()->GetSceneSettingData().sceneName, &NamedLayout::path));
    }
}

TEST_CASE("what a layout needs comes with it, drawn as a labelled sheet where it has no source")
{
    const SourceFolder sources;
    sources.Write("assets/common/icons.xml", R"(<atlas><picture name="dot" drawing="shapes/dot"/></atlas>)");
    // Asks for three pictures: dot has a source, star is absent from an atlas that exists, and the
    // moon has no bundle at all. The last two are drawn as labelled sheets and listed, but are not
    // problems.
    sources.Write("assets/common/top_prefab.xml",
                  R"(<node><image sprite="common/icons:dot"/>)"
                  R"(<image sprite="common/icons:star"/><image sprite="misc/moon_png"/></node>)");
    const pack::PackResult result = sources.Pack();
    CHECK(Join(result.problems) == "");
    CHECK(Join(result.standIns) == "common/icons:star (no source)\nmisc/moon_png:moon_png (no source)");

    std::vector<std::string> errors;
    // The receiver refers to the local list, so it has to be taken off again before the list goes.
    SetLogReceiver([&](LogLevel, std::string_view line) { errors.emplace_back(line); });
    CHECK(sources.Open("common/icons")->Find<Sprite>("dot"));
    CHECK(sources.Open("common/icons")->Find<Sprite>("star"));
    CHECK(sources.Open("misc/moon_png")->First<Sprite>());
    SetLogReceiver({});
    CHECK(Join(errors) == "bundle common/icons: picture star is a stand-in (no source)\n"
                          "bundle misc/moon_png: picture moon_png is a stand-in (no source)");
    const auto manifest = sources.Open("assetbundlemanifest")->Find<AssetManifest>("assetbundlemanifest");
    REQUIRE(manifest);
    // The dependencies come back as plain names, although the files are stored under hashes.
    CHECK(Join(manifest->AllDependencies("common/top_prefab")) == "common/icons\nmisc/moon_png");

    // The package holds all of "common/", and so the moon too.
    CHECK(RowOf(sources, "misc/moon_png").streaming == 1);
    CHECK(std::filesystem::exists(sources.folder.path + "/out/app/AssetBundles/" +
                                  CryptoUtil::AssetBundleNameToHash("misc/moon_png")));
}

TEST_CASE("a packed page shows on the screen")
{
    const SourceFolder sources;
    sources.Write("assets/page/red_png.svg", R"(<svg xmlns="http://www.w3.org/2000/svg" width="8" height="8">)"
                                             R"(<rect width="8" height="8" fill="#C93A64"/></svg>)");
    sources.Write("assets/page/top_prefab.xml",
                  R"(<node anchor="fill"><image sprite="page/red_png" at="100 50" size="40 20"/></node>)");
    CHECK(Join(sources.Pack().problems) == "");

    const auto stage = Stage::Open({.title = "tests", .offscreen = true});
    REQUIRE(stage);
    // Lets the running engine find its assets in this folder. It has to be set before the layout
    // is instantiated, and reset below because it refers to the local sources.
    AssetSource::find = [&](AssetType type, std::string_view bundle, std::string_view asset)
    { return sources.Open(std::string(bundle))->Find(type, asset); };
    sources.Open("page/top_prefab")->First<Layout>()->Instantiate(Tree::Root());
    // One frame, so that there is something drawn to take a picture of.
    Engine::Step(1 / 60.0);

    const Picture picture = (*stage)->Screenshot();
    // Takes positions on the layout's 1280 by 720 and scales them to the size of the screenshot;
    // the first byte of a pixel is its red.
    const auto red = [&](int x, int y) { return int(*picture.At(x * picture.width / 1280, y * picture.height / 720)); };
    // The image covers 100 to 140 by 50 to 70. The first point is its middle, the others lie just
    // to the right of it and below it.
    CHECK(red(120, 60) == 0xC9);
    CHECK(red(150, 60) != 0xC9);
    CHECK(red(120, 80) != 0xC9);
    AssetSource::find = nullptr;
    // The tree is global, and its nodes would otherwise still be there in the next test.
    Tree::Clear();
}

TEST_CASE("a picture keeps what its drawing says of its edges")
{
    const SourceFolder sources;
    sources.Write("assets/page/dot_png.xml", R"(<picture drawing="shapes/dot"/>)");
    sources.Pack();
    const auto sprite = sources.Open("page/dot_png")->First<Sprite>();
    REQUIRE(sprite);
    CHECK(sprite->border == Insets{4, 3, 4, 3});
    // Smaller than the 20 by 10 that the same drawing has as its size in the series test below.
    CHECK(sprite->NativeSize() == Vec2{16, 6});

    const AssetBundleData row = RowOf(sources, "page/dot_png");
    CHECK(row.location == 1);
    // Not part of the app's package, unlike the moon above, which comes along with "common/".
    CHECK(row.streaming == 0);
}

TEST_CASE("a series makes a bundle for every row, unless it has a source of its own")
{
    const SourceFolder sources;
    sources.Write("world/tables/member.json",
                  "{\"data\": [{\"id\": 7, \"name\": \"A\"}, {\"id\": 8, \"name\": \"B\"}]}");
    // D4 pads the id to four digits and lower writes the name small, so row 7 with the name A
    // becomes page/0007_a_png.
    sources.Write(
        "assets/series/all.xml",
        R"(<series><picture name="page/{id:D4}_{name:lower}_png" each="/member" drawing="shapes/dot"/></series>)");
    sources.Write("assets/page/0008_b_png.svg", R"(<svg xmlns="http://www.w3.org/2000/svg" width="5" height="5"/>)");
    CHECK(Join(sources.Pack().problems) == "");
    CHECK(sources.Open("page/0007_a_png")->First<Sprite>()->size == Vec2{20, 10});
    // 5 by 5 is the size of the file of its own; the series would have made it 20 by 10. Having
    // both is not a problem.
    CHECK(sources.Open("page/0008_b_png")->First<Sprite>()->size == Vec2{5, 5});

    sources.Write("assets/series/all.xml", "<series>\n<picture name=\"{nam}\" each=\"/member\"/></series>");
    CHECK(Join(sources.Pack().problems) == "assets/series/all.xml:2: there is no {nam}, did you mean name?");
}

TEST_CASE("a series makes layouts")
{
    const SourceFolder sources;
    sources.Write("assets/ui/stage.xml", R"(<node size="${width} 10"/>)");
    // For the second layout {it} is 2, so the width handed to ui/stage is 20, which fills its
    // ${width}.
    sources.Write("assets/series/all.xml", R"(<series><layout name="page/{it}_prefab" each="1..2">
        <use layout="ui/stage" width="{it}0"/></layout></series>)");
    CHECK(Join(sources.Pack().problems) == "");
    CHECK(sources.Open("page/2_prefab")->First<Layout>()->Size() == Vec2{20, 10});

    sources.Write("assets/series/all.xml",
                  "<series>\n<layout name=\"page/a\"><use layout=\"ui/stage\"/></layout></series>");
    // The line is that of the use which fails to give the width, not that of ui/stage, which asks
    // for it.
    CHECK(Join(sources.Pack().problems) == "assets/series/all.xml:2: ui/stage needs width");
}

TEST_CASE("tables are packed as the game loads them; wrong ones are refused, and news that name what they lack")
{
    const SourceFolder sources;
    // Says which columns hold ids of other tables; the packer checks these ids when it packs.
    sources.Write("world/tables/references.json",
                  R"({"/top.memberId": "/member", "/card.imageLevelId": "pairs /card/image"})");
    sources.Write("world/tables/top.json", "{\"data\": [\n{\"id\": 1, \"memberId\": 101}\n]}");
    CHECK(Join(sources.Pack().problems) == "");
    const std::string content = GZipUtil::Decompress(sources.Read("out/master/m1/all.bytes"));
    // The rows are packed without the line breaks and spaces of the source.
    CHECK(content.contains(R"({"data":[{"id":1,"memberId":101}]})"));
    // The hash is taken of the compressed file as it is stored, not of its content.
    CHECK(sources.Read("out/master/m1/all.bytes.hash") == CryptoUtil::Sha1(sources.Read("out/master/m1/all.bytes")));

    // Puts the row on the second line of the table, which is the line that the refusals name.
    const auto refusal = [&](const std::string& row)
    {
        sources.Write("world/tables/top.json", "{\"data\": [\n" + row + "\n]}");
        return Join(sources.Pack().problems);
    };
    CHECK(refusal(R"({"id": 1, "memberID": 101})") ==
          "world/tables/top.json:2: there is no column memberID, did you mean memberId?");
    CHECK(refusal(R"({"id": 1, "memberId": 102})") == "world/tables/top.json:2: memberId: /member has no row 102");
    CHECK(refusal(R"({"id": 1, "startAt": "{/member.9.name}"})") ==
          "world/tables/top.json:2: {/member.9.name}: there is no such cell");
    CHECK(refusal("{\"id\": 1, \"bg\": 1},\n{\"id\": 1, \"bg\": 2}") ==
          "world/tables/top.json:2: there are several rows 1");
    // Any problem will do here, as the wording comes from the JSON reader.
    CHECK(refusal("{") != "");

    // The last refusal left a broken table behind, whose problem would appear in each result
    // below.
    sources.Write("world/tables/top.json", R"({"data": []})");
    const auto refusalOfNews = [&](std::string_view news)
    {
        sources.Write("world/news.json", news);
        return Join(sources.Pack().problems);
    };
    CHECK(refusalOfNews(R"({"title": "{/member.101.name}"})") == "");
    CHECK(refusalOfNews("{\n\"title\": \"{/member.9.name}\"}") ==
          "world/news.json:2: {/member.9.name}: there is no such cell");
    CHECK(refusalOfNews("{").starts_with("world/news.json: "));
    // Being readable JSON is not enough: the news must also fit what the game reads.
    CHECK(refusalOfNews(R"({"informationList": [{"category": "3"}]})").starts_with("world/news.json: "));
}

// A reward is written as type, id and count joined by hyphens, and several are separated by a bar.
// The type decides where the id is looked up: for type 11 that is /voice.
TEST_CASE("a reward that the game could not give is refused")
{
    const SourceFolder sources;
    sources.Write("world/tables/references.json", R"({"/shop/item.rewards": "rewards"})");
    sources.Write("world/tables/reward/type.json", R"({"data": [{"id": 5, "type": "Movie"}]})");
    sources.Write("world/tables/voice.json", R"({"data": [{"id": 7}]})");
    const auto refusal = [&](std::string_view rewards)
    {
        sources.Write("world/tables/shop/item.json",
                      fmt::format("{{\"data\": [\n{{\"id\": 1, \"rewards\": \"{}\"}}]}}", rewards));
        return Join(sources.Pack().problems);
    };
    CHECK(refusal("5-1-1|11-7-1") == "");
    // The first reward is fine and the second is not, so the check goes on through the list.
    CHECK(refusal("11-7-1|11-8-1") == "world/tables/shop/item.json:2: rewards: /voice has no row 8");
    CHECK(refusal("12-1-1") == "world/tables/shop/item.json:2: rewards: /reward/type has no row 12");
    // With only two parts it is not taken apart, and the whole text is looked up as a type.
    CHECK(refusal("11-7") == "world/tables/shop/item.json:2: rewards: /reward/type has no row 11-7");
}
