// What a present box of 1,000 costs: opening it, and showing all of them as received.
// Stands on: app

#include "bench/Measure.h"
#include "engine/base/Engine.h"
#include "tests/journeys/run/Journey.h"

namespace
{

/// The game's own thread, until the thing is seen.
template<class Start>
void Measure(const char* what, Player& player, const char* thing, Start start)
{
    const double before = ThreadMilliseconds();
    start();
    player.WaitFor({thing});
    fmt::print("{}: {:.1f} ms (at most 100)\n", what, ThreadMilliseconds() - before);
}

void MeasureBox(Player& player)
{
    Engine::draw = nullptr;
    std::string line = "prepare present 4-1001-1";
    for (int count = 1; count < 1000; ++count)
        line += "|4-1001-1";
    player.Do(line);
    Measure("fetching and opening", player, "PresentBox", [&] { player.Do("tap Present"); });
    player.Do("wait 1");
    Measure("receiving all, with the request", player, "RewardListPopup", [&] { player.Do("tap ReceiveAll"); });
}

} // namespace

int main()
{
    setenv("SDL_AUDIODRIVER", "dummy", true);
    Journey journey("bench-presents", {.takesPictures = false});
    return journey.Play({.start = Step::Read("start as veteran")}, MeasureBox) ? 0 : 1;
}
