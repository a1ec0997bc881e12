// The cells of skills and enemies, one a line. They are read, and the battle that they make is played for some turns.

#include "battle/QuestInGameUtil.h"
#include "masterdata/Cells.h"
#include "tests/battle/SmallWorld.h"

extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size)
{
    const std::string_view text(reinterpret_cast<const char*>(data), std::min<std::size_t>(size, 500));
    const std::vector<std::string_view> lines = Cells::Split(text, '\n');
    std::size_t next = 0;
    const auto cell = [&] { return next < lines.size() ? lines[next++] : ""; };
    const auto number = [&] { return QuestInGameUtil::StrToInt(cell(), 0); };
    const auto skills = [&]
    {
        std::vector<std::string> rows;
        for (const int id : {1, 2})
        {
            std::string row = fmt::format(R"({{"id": {})", id);
            for (const char* column : {"Type", "MainTarget", "SubTarget", "Num", "EffectSize", "Duration"})
                row += fmt::format(R"(, "skill{}1": {})", column, number());
            for (const char* column : {"SubTargetValue", "EffectSubSize"})
                row += fmt::format(R"(, "skill{}1": {})", column, QuoteJson(cell()));
            rows.push_back(row + "}");
        }
        return fmt::format("[{}]", fmt::join(rows, ","));
    };

    SetLogReceiver([](LogLevel, std::string_view) {});
    try
    {
        UseSmallWorld({
            {"/battle/love/member/1", fmt::format(R"([{{"id": 1, "enemyId": {}}}])", QuoteJson(cell()))},
            {"/battle/enemy",
             fmt::format(R"([{{"id": 1, "action": 1, "enemyHp": 5000, "attack": 600, "activeskillId": {}}}])",
                         QuoteJson(cell()))},
            {"/battle/enemyactiveskill", skills()},
            {"/card/activeskill", skills()},
            {"/card/branchactiveskill", skills()},
        });
        UseParty({{.cardId = 1, .activeSkillIds = {2}}, {.cardId = 1}});
        BattleByRules(smallStage).PlayOnAuto(5);
    }
    catch (const std::runtime_error&)
    {
        // what faulty tables give
    }
    // What stays of an input makes the search look for leaks, which takes many times as long as the input.
    ServerData::Reset();
    MasterDataCache::Use({});
    Engine::ShutDown(); // ends the timers of the players that were
    return 0;
}
