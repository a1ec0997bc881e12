// What the frames of a draw of ten cost the main thread, from the first movie to the last card.
// Stands on: app

#include "Playing.h"
#include "bench/Measure.h"
#include "tests/journeys/run/Journey.h"

namespace
{

void Measure(Player& player)
{
    Engine::draw = nullptr;
    for (const char* step :
         {R"(open GachaSceneContext {"initGachaId": 1006})", "tap Draw", R"(tap "はい")", "wait Skip"})
        player.Do(step);

    std::vector<double> frames;
    const auto watch = [&](double seconds)
    {
        for (int i = 0; i < seconds * 60; ++i)
        {
            const double start = ThreadMilliseconds();
            Player::StepFor(1.0 / 60);
            frames.push_back(ThreadMilliseconds() - start);
        }
    };
    watch(4);
    for (int card = 0; card < 10; ++card)
    {
        player.Do("tap TapArea");
        watch(9); // two rises and a member's movie are over by then
    }
    player.Do("see RaritySSR");
    std::ranges::sort(frames);
    fmt::print("a frame of the draw, without drawing: {:.2f} ms, at worst {:.2f} (at most 4)\n",
               frames[frames.size() / 2], frames.back());
}

} // namespace

int main()
{
    setenv("SDL_AUDIODRIVER", "dummy", true);
    Journey journey("bench-gacha", {.takesPictures = false});
    return journey.Play({.start = Step::Read("start as veteran")}, Measure) ? 0 : 1;
}
