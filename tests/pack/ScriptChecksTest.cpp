/*
 * Feeds faulty story scripts and tables to the packer and compares its whole problem list, joined
 * by newlines, with the expected text. An empty expectation therefore means that the packer found
 * nothing wrong anywhere in the folder, not just in the script. Each run writes into a
 * SourceFolder, packs it and looks at the returned problems alone.
 */
#include "tests/pack/SourceFolder.h"

#include <doctest/doctest.h>

TEST_CASE("a faulty script is refused with its file and line")
{
    const std::string header = "id,message,bg,bgAction,choice,gotoId\n1,\"two\nlines\",,,,\n";
    const std::pair<std::string, std::string> cases[] = {
        {header + "2,a,,1,x|y,3|0\n3,b,,,,\n", ""},
        {"id,mesage\n1,a\n", "1: there is no column \"mesage\""},
        {"id,message\n", "1: a script needs a header and a row"},
        {header + "2,a,b,,,,\n", "4: 7 cells, but 6 columns"},
        {header + "3,a,,,,\n", "4: its id should be 2"},
        {header + "2,a,,7,,\n", "4: there is no action \"7\""},
        {header + "2,a,,,,end\n", "4: \"end\" should be whole numbers"},
        {header + "2,a,,,,1\n", "4: it jumps to 1, which is no row ahead"},
        {header + "2,a,,,,3\n", "4: it jumps to 3, which is no row ahead"},
        {header + "2,a,,,x|y,0\n", "4: 2 answers with 1 targets; up to three, each with one"},
        {header + "2,a,,,x|y,3|4\n3,b,,,,\n4,c,,,,\n", "4: row 3 reads on into the reply to another answer"},
        {header + "2,a,,,x|y,3|4\n3,b,,,,5\n4,c,,,,5\n5,d,,,,\n", ""},
        {header + "2,a,moon,,,\n", "4: there is no bundle misc/textures/103_story/bg/moon_jpg"},
        {header + "2,a,moon,,,\n3,b,,,x,4\n4,c,,,,\n",
         "4: there is no bundle misc/textures/103_story/bg/moon_jpg\nassets/misc/story/love/1_csv.csv:"
         "5: a skip leads here: name the bg \"moon\" again"},
        {header + "2,[:name],,,,\n", "4: it has an unknown placeholder"},
        {header + "2,a\\nb\\nc,,,,\n", "4: the window holds 2 lines of 30 characters"},
    };
    const SourceFolder game;
    for (const auto& [script, problem] : cases)
    {
        game.Write("assets/misc/story/love/1_csv.csv", script);
        // The path is put before the first problem only; a case with two problems spells out the
        // second path itself.
        CHECK(fmt::format("{}", fmt::join(game.Pack().problems, "\n")) ==
              (problem.empty() ? "" : "assets/misc/story/love/1_csv.csv:" + problem));
    }
}

TEST_CASE("a story without its script is refused")
{
    const SourceFolder game;
    game.Write("assets/misc/story/love/1_csv.csv", "id,message\n1,a\n");
    game.Write("world/tables/love/story/101.json",
               "{\"data\": [\n{\"id\": 1, \"number\": 1},\n{\"id\": 2, \"number\": 2},\n{\"ID\": 3}\n]}");
    CHECK(fmt::format("{}", fmt::join(game.Pack().problems, "\n")) ==
          "world/tables/love/story/101.json: there is no column ID\n"
          "world/tables/love/story/101.json:3: there is no script misc/story/love/2_csv");
}
