/*
 * Packs one skill at a time and compares the whole list of problems with the expected one. A skill
 * part that changes HP needs its own effect number, and an effect needs its overlays for both
 * cards and enemies.
 */
#include "tests/pack/SourceFolder.h"

#include <doctest/doctest.h>

TEST_CASE("a skill whose hit could not be shown is refused")
{
    const std::string effects = "misc/prefabs/page/quest_ingame/ui/animation/effect/";
    const std::pair<std::string, std::string> cases[] = {
        {R"("skillType1": 101, "skillEffect1": 1)", ""},
        {R"("skillType1": 301)", ""},
        {R"("skillType2": 101, "skillEffect1": 1)", "what changes HP needs a skillEffect2"},
        {R"("skillType1": 301, "skillEffect1": 2)", "skillEffect1: there is no overlay " + effects + "enemy/2_prefab"},
    };
    const SourceFolder game;
    for (const char* overlay : {"card/1", "enemy/1", "card/2"})
        game.Write("assets/" + effects + overlay + "_prefab.xml", "<node/>");
    for (const auto& [columns, problem] : cases)
    {
        // The row stands on the second line of the file, which is the line that the problem must
        // name.
        game.Write("world/tables/card/activeskill.json", "{\"data\": [\n{\"id\": 1, " + columns + "}\n]}");
        CHECK(fmt::format("{}", fmt::join(game.Pack().problems, "\n")) ==
              (problem.empty() ? "" : "world/tables/card/activeskill.json:2: " + problem));
    }
}
