// What the top page of the memory-rank point event costs at rest, with a flash battle's countdown on it.
// Stands on: app

#include "Playing.h"
#include "tests/journeys/run/Journey.h"

#include <ctime>

namespace
{

void Measure(Player& player)
{
    for (const char* step : {R"(open EventSmrTopSceneContext {"eventId": 903})", R"(tap "閉じる")", "wait Flash"})
        player.Do(step);
    player.Rest();
    Engine::draw = nullptr;

    // The mean, since the timers work in few of the frames.
    constexpr int frames = 3600;
    const std::clock_t start = std::clock();
    for (int frame = 0; frame < frames; ++frame)
        Engine::Step(1 / 60.0f);
    fmt::print("a frame of the event's top page, without drawing: {:.4f} ms (at most 2)\n",
               1000.0 * static_cast<double>(std::clock() - start) / CLOCKS_PER_SEC / frames);
}

} // namespace

int main()
{
    setenv("SDL_AUDIODRIVER", "dummy", true);
    Journey journey("bench-event-top", {.takesPictures = false});
    return journey.Play({.start = Step::Read(R"(start as veteran "smr-stages 903" "flash 903 101")")}, Measure) ? 0 : 1;
}
