// What a change of member costs on the love page when his pictures and movies are on the disk.
// Stands on: app

#include "Playing.h"
#include "tests/journeys/run/Journey.h"

#include <ctime>

namespace
{

constexpr int members = 6;
constexpr int rounds = 5;

/// From the tap until half a second later, which is more than the change takes: processor time of all threads.
double MeasureChange(Player& player)
{
    const auto arrow = player.WaitToReach({"NextMember"});
    const std::clock_t start = std::clock();
    player.Tap(arrow);
    player.Rest();
    player.Do("wait 0.5");
    return 1000.0 * static_cast<double>(std::clock() - start) / CLOCKS_PER_SEC;
}

void Measure(Player& player)
{
    Engine::draw = nullptr;
    player.Do("open LoveMemberMainPageContext");
    for (int i = 0; i < members; ++i)
        MeasureChange(player);
    std::vector<double> times(members * rounds);
    std::ranges::generate(times, [&] { return MeasureChange(player); });
    std::ranges::sort(times);
    fmt::print("a change of member, without drawing: {:.1f} ms, at worst {:.1f} (at most 50)\n",
               times[times.size() / 2], times.back());
}

} // namespace

int main()
{
    setenv("SDL_AUDIODRIVER", "dummy", true);
    Journey journey("bench-members", {.takesPictures = false});
    return journey.Play({.start = Step::Read("start as veteran")}, Measure) ? 0 : 1;
}
