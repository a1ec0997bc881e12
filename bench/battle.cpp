// Whole battles of ten turns by the rules alone, with their set-up: five cards with skills, passive skills and
// accessories against three enemies.

#include "tests/battle/RandomWorld.h"

#include <ctime>

int main()
{
    constexpr int turns = 10;
    RandomWorld world(1);
    std::vector<double> milliseconds;
    while (milliseconds.size() < 1000)
    {
        const std::vector<PartyCard> party = world.Party();
        if (party.size() < 5)
            continue;
        UseParty(party);
        const BattleInfo stage = world.Stage();

        const std::clock_t start = std::clock();
        const bool isFullSize = [&]
        {
            BattleByRules battle(stage);
            battle.PlayOnAuto(turns);
            return battle.model.isRetire && battle.model.enemyList.size() == 3;
        }();
        if (isFullSize)
            milliseconds.push_back(1000.0 * static_cast<double>(std::clock() - start) / CLOCKS_PER_SEC);
    }
    std::ranges::sort(milliseconds);
    fmt::print("a battle of {} turns: {:.3f} ms, 99 in 100 within {:.3f} ms (at most 1)\n", turns, milliseconds[500],
               milliseconds[990]);
}
