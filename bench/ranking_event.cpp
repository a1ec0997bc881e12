// What the top page of the boyfriend ranking event costs at rest, its timers included.
// Stands on: app

#include "Playing.h"
#include "tests/journeys/run/Journey.h"

#include <ctime>

namespace
{

void Measure(Player& player)
{
    Engine::draw = nullptr;
    player.Do(R"(open EventKrsTopSceneContext {"eventId": 901})");
    std::vector<Step> steps = ReadScript("tests/journeys/parts/krs-tips.txt");
    player.Play(steps);
    player.Do("tap \"閉じる\"");
    player.Do("wait gone RewardListPopup");

    // The mean, since the timers' work falls into one frame of sixty.
    constexpr int frames = 3600;
    const std::clock_t spent = std::clock();
    for (int frame = 0; frame < frames; ++frame)
        Engine::Step(1 / 60.0f);
    fmt::print("a frame of the top page, without drawing: {:.4f} ms (at most 2)\n",
               1000.0 * double(std::clock() - spent) / CLOCKS_PER_SEC / frames);
}

} // namespace

int main()
{
    setenv("SDL_AUDIODRIVER", "dummy", true);
    Journey journey("bench-ranking-event", {.takesPictures = false});
    return journey.Play({.start = Step::Read("start as veteran \"courts 901 104\"")}, Measure) ? 0 : 1;
}
