/*
 * Reads story scripts from CSV text and checks how a StoryReading moves through them: row by row,
 * by a jump to a choice's target, and back to something readable. Small scripts written here pin
 * down the parsing and the single steps. The last test walks the scripts of the assets folder with
 * ReadOn, which copies the reading at each branch and notes in a shared map which place each row
 * shows. A fresh reading has to be moved with Next or Jump before it stands on a row.
 */
#include "story/script/StoryScript.h"
#include "core/corelib/FileUtil.h"
#include "engine/base/Log.h"
#include "story/script/StoryReading.h"
#include "tests/support/SourcePath.h"

#include <doctest/doctest.h>

#include <filesystem>
#include <set>

namespace
{

StoryReading ReadingOf(std::string_view rows)
{
    return StoryReading(StoryUtil::ParseCsv("id,message,frontImg,bgm,movie,choice,gotoId\n" + std::string(rows)));
}

// Rows 1, 3 and 9 carry only music, a picture and a film. Row 5 asks and leads to 6 or 7, which
// both go on at 8. The ids count up from 1 without a gap, so an id is also the number of its row.
constexpr const char* Branching = "1,,,sea,,,\n"
                                  "2,a,,,,,\n"
                                  "3,,letter,,,,\n"
                                  "4,b,,town,,,\n"
                                  "5,which?,,,,x|y,6|7\n"
                                  "6,x,,,,,8\n"
                                  "7,y,,,,,8\n"
                                  "8,c,,,,,\n"
                                  "9,,,,film,,\n";

/// One that shakes its place shows none that was not there.
bool BringsPlace(const StoryData& row)
{
    return !row.bg.empty() && static_cast<StoryAction>(row.bgAction) != StoryAction::SHAKE;
}

/// Along every branch from here on. A step back leads to a row of the same way, and to the place behind it, which is
/// noted for each row.
void ReadOn(StoryReading reading, std::string place, std::map<int, std::string>& places, std::set<int> way = {})
{
    // A row already noted ends the walk, since the branch that came first has read on from there.
    // Where 6 and 7 meet at 8, the rows from 8 on are read once.
    for (const StoryData* row = reading.Current(); row && !places.contains(row->id); row = reading.Next())
    {
        way.insert(row->id);
        if (BringsPlace(*row))
            place = row->bg;
        CAPTURE(row->id);
        CHECK((row->bg.empty() || row->bg == place));
        places[row->id] = place;
        // A copy steps back, so the walk itself stays where it is.
        StoryReading back = reading;
        if (const StoryData* earlier = back.Back())
        {
            CAPTURE(earlier->id);
            CHECK(way.contains(earlier->id));
            // A step back to a row that brings no place must not cross a change of place, or its
            // text would stand before the wrong picture.
            CHECK((BringsPlace(*earlier) || places[earlier->id] == place));
        }
        const std::vector<int> targets = StoryUtil::GetGotoIds(row->gotoId);
        for (const int target : targets)
        {
            // Every target gets its own copy of the reading and of the way; only places is shared.
            StoryReading branch = reading;
            REQUIRE(branch.Jump(target));
            ReadOn(std::move(branch), place, places, way);
        }
        // The branches have read the rest. Going on to the next row would enter an answer without
        // a jump.
        if (!targets.empty())
            return;
    }
}

} // namespace

TEST_CASE("a script's columns are found by name, and both kinds of line break end as one")
{
    // The quoted field holds a real line break and also a backslash followed by n. A word in a
    // number column reads as 0.
    const auto rows = StoryUtil::ParseCsv("note,message,id,bgAction\r\nx,\"a,\nb\\nc\",1,fade");
    REQUIRE(rows.size() == 1);
    CHECK(rows[0].message == "a,\nb\nc");
    CHECK(rows[0].id == 1);
    CHECK(rows[0].bgAction == 0);
    // The blank line after the first row counts as a row with one value against two columns.
    CHECK_THROWS_WITH(StoryUtil::ParseCsv("id,name\n1,a\n\n"), "Vals Length Error : key = 2 vals =  1");
}

TEST_CASE("a row names the bundles that it needs")
{
    // The 0 in bgEffectBack yields no bundle, while 33000|12 yields two: an effect and a stamp.
    const StoryData row{.chara2 = "#101/@happy",
                        .chara4 = "105/l/shy@",
                        .bg = "park",
                        .bgEffectFront = "33000|12",
                        .bgEffectBack = "0",
                        .se = "se_card",
                        .movie = "sea"};
    CHECK(StoryUtil::GetAssetNames(row) ==
          std::vector<std::string>{"misc/textures/103_story/bg/park_jpg",
                                   "misc/prefabs/page/story/effect/bgeffect33000_prefab",
                                   "misc/textures/story/stamp/12_png", "misc/textures/103_story/member/101/happy_png",
                                   "raw/movie/105/l/shy_mp4", "raw/movie/story/sea_mp4", "misc/audio/se/se_card_mp3"});
    CHECK(StoryUtil::GetImgPosition("120|-40") == Vec2{120, -40});
    // One number alone makes no position and gives zero. Among the targets, a part that is no
    // number is left out.
    CHECK(StoryUtil::GetImgPosition("120") == Vec2{});
    CHECK(StoryUtil::GetGotoIds("x|12|15") == std::vector{12, 15});
}

TEST_CASE("a step back lands on something to read")
{
    const struct
    {
        const char* name;
        int from;
        int to;
        const char* bgm;
    } cases[] = {
        {"over a flying picture, with the music of before", 4, 2, "sea"},
        {"with only effects before, nowhere", 2, 2, "sea"},
        {"from the first row, nowhere", 1, 1, "sea"},
        {"from the first branch to before the question", 6, 4, "town"},
        {"from another branch to before the question", 7, 4, "town"},
        {"from where the branches meet to before the question", 8, 4, "town"},
    };
    for (const auto& one : cases)
    {
        CAPTURE(one.name);
        StoryReading reading = ReadingOf(Branching);
        reading.Jump(one.from);
        // Back gives null when it finds nothing, and the reading then keeps its row.
        CHECK((reading.Back() != nullptr) == (one.to != one.from));
        CHECK(reading.Current()->id == one.to);
        CHECK(reading.ReadLineCount() == one.to);
        CHECK(reading.GetLastBgm() == one.bgm);
    }

    for (const int answer : {6, 7})
    {
        CAPTURE(answer);
        StoryReading asksTwice =
            ReadingOf("1,a,,,,,\n2,which?,,,,x,3\n3,x,,,,,4\n4,b,,,,,\n5,and now?,,,,y|z,6|7\n6,y,,,,,8\n7,z,,,,,8\n");
        asksTwice.Jump(answer);
        CHECK(asksTwice.Back()->id == 4); // to before the second question, not the first

        StoryReading asksFirst = ReadingOf("1,which?,,,,x|y,6|7\n6,x,,,,,8\n7,y,,,,,8\n");
        asksFirst.Jump(answer);
        CHECK(!asksFirst.Back()); // nothing stands before the question
        CHECK(asksFirst.Current()->id == answer);
    }
}

TEST_CASE("skipping stops at what lies ahead, and a jump to anywhere else ends the story")
{
    StoryReading reading = ReadingOf(Branching);
    reading.Next();
    CHECK(reading.GetNextChoiceStory() == 5);
    reading.Jump(5);
    CHECK(reading.GetNextChoiceStory() == 0);
    CHECK(reading.GetNextMovieStory() == 9);

    int logged = 0;
    SetLogReceiver([&](LogLevel, std::string_view) { ++logged; });
    // Row 5 leads only to 6 and 7, so all four jumps fail, three of them with a line in the log,
    // and the reading stays on row 5.
    for (const int target : {0, 2, 5, 10})
        CHECK(!reading.Jump(target));
    SetLogReceiver({});
    CHECK(logged == 3);
    CHECK(reading.ReadLineCount() == 5);
}

TEST_CASE("every story of the local game is read to its end along every branch and back, and no row is left unread")
{
    int stories = 0;
    for (const auto& file : std::filesystem::recursive_directory_iterator(SourcePath("assets/misc/story")))
    {
        if (file.path().extension() != ".csv")
            continue;
        CAPTURE(file.path().string());
        StoryReading reading(StoryUtil::ParseCsv(FileUtil::Read(file.path().string())));
        reading.Next();
        std::map<int, std::string> places;
        ReadOn(reading, "", places);
        // Each row that was reached has one entry, so equal counts mean that none was missed.
        CHECK(places.size() == reading.Rows().size());
        ++stories;
    }
    // Without this, a folder with no scripts would pass.
    CHECK(stories >= 138);
}
