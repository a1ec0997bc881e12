// Three rounds through every page: what a change of page costs once its assets are at hand, and what stays in memory.
// Stands on: app

#include "Measure.h"
#include "Playing.h"
#include "engine/view/ui/Stage.h"
#include "shell/page/YarboUiChangeSceneManager.h"
#include "shell/popup/YarboUiPopupManager.h"
#include "shell/tooltip/TipsTooltip.h"
#include "tests/journeys/run/Journey.h"
#include "tests/support/SourcePath.h"

namespace
{

using Costs = std::map<std::string, double>; // by the step that opens the page

/// What greets the player would hold the next page up.
void CloseGreetings(Player& player)
{
    for (int count = 0; count < 3; ++count)
    {
        YarboUiPopupManager::Instance()->CloseAll();
        if (auto* tips = Tree::FindFirst<TipsTooltip>())
            tips->OnClickClose().Forget();
        player.Do("wait 0.5");
    }
}

void Round(Player& player, const std::vector<Step>& steps, Costs& least)
{
    for (const Step& step : steps)
    {
        const double before = ThreadMilliseconds();
        player.Do(step);
        const double cost = ThreadMilliseconds() - before;
        double& known = least.try_emplace(step.word == "open" ? step.Word(0) : step.word, cost).first->second;
        known = std::min(known, cost);
        std::ignore = player.GetStage().Screenshot(); // drawing is what takes the pictures in, and lets them go
        CloseGreetings(player);
    }
}

} // namespace

int main()
{
    setenv("SDL_AUDIODRIVER", "dummy", true);
    const Sitting tour = Sitting::Divide(ReadScript(SourcePath("bench/tour.txt"))).front();
    const auto measure = [&](Player& player)
    {
        Costs costs;
        for (int round = 1; round <= 3; ++round)
        {
            Round(player, tour.steps, costs);
            fmt::print("memory after round {} through {} pages: {:.0f} MB (under 500, and no growth)\n", round,
                       costs.size(), MegabytesInUse());
        }
        std::vector<std::pair<double, std::string>> slowest;
        for (const auto& [page, cost] : costs)
            slowest.emplace_back(cost, page);
        std::ranges::sort(slowest, std::greater());
        fmt::print("the middle change of page: {:.0f} ms (under 100)\n", slowest[slowest.size() / 2].first);
        for (const auto& [cost, page] : slowest | std::views::take(3))
            fmt::print("among the slowest, {}: {:.0f} ms (under 100)\n", page, cost);
    };
    return Journey("bench-tour", {}).Play(tour, measure) ? 0 : 1;
}
