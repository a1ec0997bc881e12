// A frame of the lane story event's top page at rest, with all that it watches.
// Stands on: app

#include "Playing.h"
#include "tests/journeys/run/Journey.h"

namespace
{

void Measure(Player& player)
{
    Engine::draw = nullptr;
    player.Do(R"(open EventMesTopSceneContext {"eventId": 902})");
    for (const char* step : {"tap TipsNext", "tap TipsClose", "wait gone TipsTooltip", R"(tap "閉じる")",
                             "wait gone RewardListPopup", R"(tap "閉じる")", "wait gone EventMesChallengePopup"})
        player.Do(step);
    player.Rest();
    fmt::print("a frame of the lane story event's top page, without drawing: {:.4f} ms (at most 2)\n", MeasureFrame());
}

} // namespace

int main()
{
    setenv("SDL_AUDIODRIVER", "dummy", true);
    Journey journey("bench-lane-event", {.takesPictures = false});
    return journey.Play({.start = Step::Read(R"(start as veteran "lane 902 1")")}, Measure) ? 0 : 1;
}
